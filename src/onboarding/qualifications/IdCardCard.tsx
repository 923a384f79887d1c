import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { DocumentCard, DocumentLine } from '../../shop/documents/DocumentCard';
import { DocumentPhoto } from '../../shop/documents/DocumentPhoto';
import { ValidityField } from '../../shop/documents/ValidityField';
import { Field, FieldButton } from '../../ui/forms/Field';
import { pickQualificationPhoto } from '../../ui/photos/photoPickers';
import type { QualificationsModel } from './qualifications';

/** The applicant's identity card: two photos, and what both together say. */
export function IdCardCard({ model }: { model: QualificationsModel }) {
  const { idFront, idBack } = model.documents;
  const { holder, number, begin, end } = useStore(model.store, ({ idCard }) => idCard);
  const front = useStore(idFront.store);
  const back = useStore(idBack.store);
  const isThere = [front, back].every(({ photo, work }) => photo && !work);
  return (
    <DocumentCard
      title="身份证（正反面）"
      icon="paper_id_card"
      photos={SIDES.map(([side, title]) => (
        <DocumentPhoto
          key={side}
          document={model.documents[side]}
          name={`身份证${title}`}
          title={title}
          onPick={() => pickQualificationPhoto((photo) => model.add(side, photo))}
          style={styles.side}
        />
      ))}
    >
      {isThere && (
        <>
          <DocumentLine
            name="姓名"
            of="身份证"
            value={holder}
            onChangeText={(text) => model.write('idCard', { holder: text })}
          />
          <IdNumberLine
            number={number}
            onChange={(text) => model.write('idCard', { number: text })}
          />
          <ValidityField
            name="有效期限"
            of="身份证"
            begin={begin}
            end={end}
            beginsInAYear
            onChoose={(date) => model.chooseEnd('idCard', date)}
          />
        </>
      )}
    </DocumentCard>
  );
}

/** Others may look on: the number shows only to who types it. */
function IdNumberLine({ number, onChange }: { number: string; onChange: (text: string) => void }) {
  const [isTyping, setIsTyping] = useState(false);
  if (!isTyping) {
    return (
      <Field name="身份证号">
        <FieldButton
          accessibilityLabel="编辑身份证号"
          text={maskedIdNumber(number)}
          placeholder="—"
          onPress={() => setIsTyping(true)}
        />
      </Field>
    );
  }
  return (
    <DocumentLine
      name="身份证号"
      of="本人"
      placeholder="本人身份证号"
      autoFocus
      autoCorrect={false}
      autoCapitalize="characters"
      multiline={false}
      value={number}
      onChangeText={onChange}
      onBlur={() => setIsTyping(false)}
    />
  );
}

function maskedIdNumber(number: string): string {
  const digits = number.replace(/\s/g, '');
  return digits.length < 10 ? digits : `${digits.slice(0, 4)}********${digits.slice(-4)}`;
}

const SIDES = [
  ['idFront', '人像面'],
  ['idBack', '国徽面'],
] as const;

const styles = StyleSheet.create({ side: { flex: 1 } });
