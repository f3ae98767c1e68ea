import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { Tappable } from '#/platform/Tappable';
import { Wheel, type WheelItem } from '#/platform/Wheel';
import { Sheet } from './Sheet';
import { type } from './type';

interface SheetTexts {
  cancelText: string;
  confirmText: string;
}

interface FieldProps extends SheetTexts {
  /** Label for screen readers. */
  name?: string;
  /** The element that opens the sheet. */
  children: ReactNode;
  disabled?: boolean;
  onDismiss?: () => void;
}

/** Opens a sheet with wheels when its child is tapped. */
function WheelField({
  children,
  disabled,
  name,
  cancelText,
  confirmText,
  onOpen,
  onConfirm,
  onDismiss,
  wheels,
}: FieldProps & { onOpen: () => void; onConfirm: () => void; wheels: ReactNode }) {
  const [open, setOpen] = useState(false);
  const close = (then?: () => void) => () => {
    setOpen(false);
    then?.();
  };
  return (
    <>
      <Tappable
        disabled={disabled}
        onPress={() => {
          onOpen();
          setOpen(true);
        }}
      >
        {children}
      </Tappable>
      {open && (
        <Sheet name={name} onClose={close(onDismiss)}>
          <View style={styles.bar}>
            <Tappable style={styles.button} onPress={close(onDismiss)}>
              <Text style={styles.cancel}>{cancelText}</Text>
            </Tappable>
            <Tappable style={styles.button} onPress={close(onConfirm)}>
              <Text style={styles.confirm}>{confirmText}</Text>
            </Tappable>
          </View>
          <View style={styles.wheels}>{wheels}</View>
        </Sheet>
      )}
    </>
  );
}

export interface PickerProps<T> extends FieldProps {
  data: WheelItem<T>[];
  /** Undefined until a value is chosen. */
  value?: T;
  onChange: (value: T) => void;
}

/** Lets the customer choose a value from a list. */
export function Picker<T extends string | number>({
  data,
  value,
  onChange,
  ...field
}: PickerProps<T>) {
  const [chosen, setChosen] = useState(value);
  const shown = data.find((item) => item.value === chosen) ?? data[0];
  return (
    <WheelField
      {...field}
      onOpen={() => setChosen(value)}
      onConfirm={() => shown && onChange(shown.value)}
      wheels={
        shown && <Wheel name={shown.label} items={data} value={shown.value} onChange={setChosen} />
      }
    />
  );
}

/** Dates have the form "1995-02-28". */
export interface DatePickerProps extends FieldProps {
  /** The date shown first. Default: today. */
  value?: string;
  start: string;
  /** The last date to choose from. Default: today. */
  end?: string;
  onChange: (date: string) => void;
}

const pad = (number: number, length = 2) => String(number).padStart(length, '0');
const dateText = (year: number, month: number, day: number) =>
  `${pad(year, 4)}-${pad(month)}-${pad(day)}`;

function today() {
  const now = new Date();
  return dateText(now.getFullYear(), now.getMonth() + 1, now.getDate());
}

const partsOf = (date: string) => date.split('-').map(Number) as [number, number, number];
const daysIn = (year: number, month: number) => new Date(year, month, 0).getDate();

/** Limits a date to a range. Dates as texts compare like the dates themselves. */
const within = (date: string, start: string, end: string) =>
  date < start ? start : date > end ? end : date;

const numbers = (from: number, to: number): WheelItem<number>[] =>
  Array.from({ length: to - from + 1 }, (_, index) => ({
    value: from + index,
    label: pad(from + index),
  }));

export function DatePicker({ value, start, end = today(), onChange, ...field }: DatePickerProps) {
  const first = () => within(value || today(), start, end);
  const [date, setDate] = useState(first);
  const [year, month, day] = partsOf(date);
  const [firstYear, firstMonth, firstDay] = partsOf(start);
  const [lastYear, lastMonth, lastDay] = partsOf(end);
  const atStart = year === firstYear;
  const atEnd = year === lastYear;

  /** In a shorter month, its last day is chosen. The wanted one comes back with a longer month. */
  const wantedDay = useRef<number>(undefined);
  const choose = (to: { year?: number; month?: number; day?: number }) => {
    const wanted = { year, month, day: wantedDay.current ?? day, ...to };
    wantedDay.current = wanted.day;
    const lasts = Math.min(wanted.day, daysIn(wanted.year, wanted.month));
    setDate(within(dateText(wanted.year, wanted.month, lasts), start, end));
  };

  return (
    <WheelField
      {...field}
      onOpen={() => {
        wantedDay.current = undefined;
        setDate(first());
      }}
      onConfirm={() => onChange(date)}
      wheels={
        <>
          <Wheel
            name="YYYY"
            items={numbers(firstYear, lastYear)}
            value={year}
            onChange={(chosen) => choose({ year: chosen })}
          />
          <Wheel
            name="MM"
            items={numbers(atStart ? firstMonth : 1, atEnd ? lastMonth : 12)}
            value={month}
            onChange={(chosen) => choose({ month: chosen })}
          />
          <Wheel
            name="DD"
            items={numbers(
              atStart && month === firstMonth ? firstDay : 1,
              atEnd && month === lastMonth ? lastDay : daysIn(year, month),
            )}
            value={day}
            onChange={(chosen) => choose({ day: chosen })}
          />
        </>
      }
    />
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    borderBottomWidth: 1,
    borderColor: colors.line,
  },
  button: { minHeight: 48, paddingHorizontal: 20, justifyContent: 'center' },
  cancel: { ...type.item, color: colors.quiet },
  confirm: { ...type.item, color: colors.link },
  wheels: { flexDirection: 'row', paddingHorizontal: 16, paddingBottom: 12 },
});
