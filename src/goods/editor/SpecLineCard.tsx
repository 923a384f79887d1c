import { Field, FieldInput } from '../../ui/forms/Field';
import { EditorCard } from './EditorCard';
import { SPEC_NAME_MAX, type SpecLine } from './specLine';

interface SpecLineCardProps {
  /** Counted from 1. */
  place: number;
  line: SpecLine;
  onChange: (change: Partial<SpecLine>) => void;
  onRemove?: () => void;
}

export function SpecLineCard({ place, line, onChange, onRemove }: SpecLineCardProps) {
  const title = `规格 ${place}`;
  return (
    <EditorCard title={title} onRemove={onRemove}>
      <Field name="规格名称" isRequired>
        <FieldInput
          accessibilityLabel={`${title} 规格名称`}
          // A line that was just added is the next thing to fill in.
          autoFocus={line.specification === ''}
          placeholder={`例：默认（${SPEC_NAME_MAX}字内）`}
          maxLength={SPEC_NAME_MAX}
          value={line.specification}
          onChangeText={(specification) => onChange({ specification })}
        />
      </Field>
      <PriceField
        label={`${title} 商品售价`}
        value={line.salePrice}
        onChange={(salePrice) => onChange({ salePrice })}
      />
      <Field name="规格库存">
        <StockInput
          label={`${title} 规格库存`}
          placeholder="留空不限"
          value={line.stock}
          onChange={(stock) => onChange({ stock })}
        />
      </Field>
    </EditorCard>
  );
}

interface NumberFieldProps {
  label: string;
  value: string;
  onChange: (text: string) => void;
}

export function PriceField({ label, value, onChange }: NumberFieldProps) {
  return (
    <Field name="商品售价" isRequired>
      <FieldInput
        accessibilityLabel={label}
        placeholder="请输入"
        unit="元"
        keyboardType="decimal-pad"
        value={value}
        onChangeText={onChange}
      />
    </Field>
  );
}

export function StockInput({
  label,
  placeholder,
  value,
  onChange,
}: NumberFieldProps & { placeholder: string }) {
  return (
    <FieldInput
      accessibilityLabel={label}
      placeholder={placeholder}
      unit="份"
      keyboardType="number-pad"
      value={value}
      onChangeText={onChange}
    />
  );
}
