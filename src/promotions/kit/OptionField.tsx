import type { PromotionConfigOption } from '../../api/promotions/promotionActConfig';
import { showOptions } from '../../ui/actionSheet';
import { Field, FieldButton } from '../../ui/forms/Field';
import { HelpMark } from '../../ui/HelpMark';
import { pickerSelectedTitle } from './promotionOptions';

interface OptionFieldProps {
  name: string;
  /** Stands over the choices; without it, the name does, which may end in a colon. */
  title?: string;
  /** What is asked for, for who wants to know. */
  help?: string;
  options: readonly PromotionConfigOption[];
  value: string;
  onChange: (value: string) => void;
}

/** One of the answers that the service offers, chosen in a sheet. */
export function OptionField({
  name,
  title = withoutColon(name),
  help,
  options,
  value,
  onChange,
}: OptionFieldProps) {
  const chosen = options.find((option) => option.value === value.trim());
  const answer = pickerSelectedTitle(options, value);
  return (
    <Field
      name={name}
      isRequired
      aside={help ? <HelpMark text={help} label={`${withoutColon(name)}说明`} /> : undefined}
    >
      <FieldButton
        accessibilityLabel={`${withoutColon(name)}，${answer}`}
        text={chosen && answer}
        placeholder={answer}
        onPress={() =>
          showOptions(
            title,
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

function withoutColon(name: string): string {
  return name.replace(/：$/, '');
}
