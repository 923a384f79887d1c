import { AppTimeWheelSheet } from '../../ui/calendar/AppTimeWheelSheet';

interface TimeWheelProps {
  title: string;
  /** What the wheels show at first, in minutes after midnight. */
  time: number;
  onConfirm: (time: number) => void;
  onCancel: () => void;
}

/** Asks for a time of day. It is open while it is drawn. */
export function TimeWheel({ title, time, onConfirm, onCancel }: TimeWheelProps) {
  return (
    <AppTimeWheelSheet
      visible
      title={title}
      value={new Date(2000, 0, 1, 0, time)}
      onConfirm={(moment) => onConfirm(moment.getHours() * 60 + moment.getMinutes())}
      onCancel={onCancel}
    />
  );
}
