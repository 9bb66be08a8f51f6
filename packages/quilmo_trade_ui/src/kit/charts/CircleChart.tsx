import { useTheme } from '@kestrelvane/ui_base';
import { PText } from '../text/PText';
import { PieChartV2, type PieDataInfo } from './PieChartV2';

export interface CircleChartProps {
  pieData: readonly PieDataInfo[];
  /** The width and the height of the chart. */
  height?: number;
  innerRadius?: number;
  /** The text in the hole of the ring. */
  contextText?: string;
  fontSize?: number;
  /** Arranges the slices counter-clockwise instead of clockwise. */
  reversal?: boolean;
}

export const CircleChart = ({
  pieData,
  height = 18,
  innerRadius = 7.5,
  contextText,
  fontSize = 5,
  reversal = false,
}: CircleChartProps) => {
  const { colorTextAccent } = useTheme();
  const [startAngle, endAngle] = reversal ? [2 * Math.PI, 0] : [0, 2 * Math.PI];
  return (
    <PieChartV2
      data={pieData}
      size={height}
      innerRadius={innerRadius}
      startAngle={startAngle}
      endAngle={endAngle}
    >
      <PText style={{ fontSize, fontWeight: 'bold', color: colorTextAccent }}>{contextText}</PText>
    </PieChartV2>
  );
};
