import { useEffect, useState } from 'react';
import { DeviceEventEmitter } from 'react-native';
import { cancelOrderId } from '../../stop/cancelSingleOrder';

/** The bot that was stopped last while the card is there. */
export const useStoppedId = (): string | undefined => {
  const [stoppedId, setStoppedId] = useState<string>();
  useEffect(() => {
    const subscription = DeviceEventEmitter.addListener(cancelOrderId, setStoppedId);
    return () => subscription.remove();
  }, []);
  return stoppedId;
};
