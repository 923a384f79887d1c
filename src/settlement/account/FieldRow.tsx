import type { ReactNode } from 'react';
import { StyleSheet, Text, type TextInputProps, View } from 'react-native';
import { useStore } from 'zustand';
import { FieldBlock, FieldInput } from '../../ui/forms/Field';
import { HelpMark } from '../../ui/HelpMark';
import { INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { PhotoCard } from '../../ui/photos/PhotoCard';
import type { AccountApplication } from './accountApplication';
import { PHOTO_NAMES, type PhotoName, type TextField } from './settleForm';

interface FieldRowProps {
  label: string;
  isRequired?: boolean;
  /** Marks what came from earlier applications. */
  isSynced?: boolean;
  help?: string;
  children?: ReactNode;
}

/** What the form asks for, and below it the answer. */
export function FieldRow({ label, isRequired, isSynced, help, children }: FieldRowProps) {
  return (
    <FieldBlock
      name={label}
      isRequired={isRequired}
      aside={
        <>
          {isSynced && <SyncBadge text="已同步" />}
          {!!help && <HelpMark title="提示" label={`${label}说明`} text={help} />}
        </>
      }
    >
      {children}
    </FieldBlock>
  );
}

export function SyncBadge({ text }: { text: string }) {
  return (
    <View style={styles.badge}>
      <Text style={styles.badgeText}>{text}</Text>
    </View>
  );
}

interface TextRowProps extends Pick<TextInputProps, 'placeholder' | 'keyboardType'> {
  application: AccountApplication;
  name: TextField;
  label: string;
  isRequired?: boolean;
  children?: ReactNode;
}

/** A row that is typed into. Typing draws this row alone. */
export function TextRow({
  application,
  name,
  label,
  isRequired,
  children,
  ...input
}: TextRowProps) {
  const text = useStore(application.store, ({ form }) => form[name]);
  const isSynced = useStore(application.store, ({ synced }) => synced.has(name));
  return (
    <FieldRow label={label} isRequired={isRequired} isSynced={isSynced}>
      <FieldInput
        {...input}
        accessibilityLabel={label}
        autoCapitalize="none"
        value={text}
        onChangeText={(typed) => application.change({ [name]: typed })}
        style={styles.input}
      />
      {children}
    </FieldRow>
  );
}

interface FormPhotoProps {
  application: AccountApplication;
  photo: PhotoName;
  hint: string;
  isOptional?: boolean;
  style?: { flex: number };
}

/** A photo of the form. */
export function FormPhoto({ application, photo, ...card }: FormPhotoProps) {
  return <PhotoCard {...card} name={PHOTO_NAMES[photo]} photo={application.photos[photo]} />;
}

interface PhotoRowProps extends FormPhotoProps, Omit<FieldRowProps, 'label' | 'isSynced'> {}

export function PhotoRow({ isRequired, help, children, ...photo }: PhotoRowProps) {
  const isSynced = useStore(photo.application.store, ({ synced }) => synced.has(photo.photo));
  return (
    <FieldRow
      label={PHOTO_NAMES[photo.photo]}
      isRequired={isRequired}
      isSynced={isSynced}
      help={help}
    >
      {children}
      <FormPhoto {...photo} isOptional={!isRequired} />
    </FieldRow>
  );
}

const styles = StyleSheet.create({
  badge: {
    paddingHorizontal: SPACE.s,
    paddingVertical: 2,
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.chosen,
  },
  badgeText: { color: INK.link, fontSize: TEXT.tiny },
  /** Its height is for the finger; to the eye it stands close to its label. */
  input: { marginVertical: -SPACE.s, textAlign: 'left' },
});
