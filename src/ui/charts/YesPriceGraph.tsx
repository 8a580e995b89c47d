import { CHART_X_END_PAD } from './chartMath';
import { type GraphProps, LabelledGraph } from './LabelledGraph';

const percent = (value: number) => `${Math.round(value)}%`;

/** A market's YES chance, in percent, over time. */
export const YesPriceGraph = (graph: GraphProps) => (
  <LabelledGraph {...graph} curved endPad={CHART_X_END_PAD} format={percent} labelWidth={46} />
);
