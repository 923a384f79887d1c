import type { PromotionConfigOption } from '../../api/shopPromotions';
import { showOptions } from '../../ui/actionSheet';
import { Field, FieldButton } from '../../ui/Field';
import { HelpMark } from '../../ui/HelpMark';
import { pickerSelectedTitle } from './promotionOptions';

interface OptionFieldProps {
  name: string;
  /** What is asked for, for who wants to know. */
  help?: string;
  options: readonly PromotionConfigOption[];
  value: string;
  onChange: (value: string) => void;
}

/** One of the answers that the service offers, chosen in a sheet. */
export function OptionField({ name, help, options, value, onChange }: OptionFieldProps) {
  const chosen = options.find((option) => option.value === value.trim());
  const title = pickerSelectedTitle(options, value);
  return (
    <Field
      name={name}
      isRequired
      aside={help ? <HelpMark text={help} label={`${name}说明`} /> : undefined}
    >
      <FieldButton
        accessibilityLabel={`${name}，${title}`}
        text={chosen && title}
        placeholder={title}
        onPress={() =>
          showOptions(
            name,
            options.map((option) => ({
              label: option.title,
              isChosen: option === chosen,
              onPress: () => onChange(option.value),
            })),
          )
        }
      />
    </Field>
  );
}
