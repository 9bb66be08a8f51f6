import { useEffect, useState } from 'react';
import { DeviceEventEmitter } from 'react-native';
import { cancelOrderId } from '../../stop/cancelSingleOrder';

/** The id of the last bot that was stopped since the card was mounted. */
export const useStoppedId = (): string | undefined => {
  const [stoppedId, setStoppedId] = useState<string>();
  useEffect(() => {
    const subscription = DeviceEventEmitter.addListener(cancelOrderId, setStoppedId);
    return () => subscription.remove();
  }, []);
  return stoppedId;
};
