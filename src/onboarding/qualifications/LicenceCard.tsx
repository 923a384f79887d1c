import { StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { DocumentCard, DocumentLine } from '../../shop/documents/DocumentCard';
import { DocumentPhoto } from '../../shop/documents/DocumentPhoto';
import { ValidityField } from '../../shop/documents/ValidityField';
import { pickQualificationPhoto } from '../../ui/photos/photoPickers';
import type { QualificationsModel } from './qualifications';

interface LicenceCardProps {
  model: QualificationsModel;
  paper: 'business' | 'food';
}

/** A licence of the applicant. What it says can be corrected once there is a photo of it. */
export function LicenceCard({ model, paper }: LicenceCardProps) {
  const { name, lines, ...head } = LICENCES[paper];
  const document = model.documents[paper];
  const fields = useStore(model.store, (papers) => papers[paper]);
  const isThere = useStore(document.store, ({ photo, work }) => !!photo && !work);
  return (
    <DocumentCard
      {...head}
      photos={
        <DocumentPhoto
          document={document}
          name={name}
          onPick={() => pickQualificationPhoto((photo) => model.add(paper, photo))}
          style={styles.photo}
        />
      }
    >
      {isThere && (
        <>
          {lines.map(([field, label]) => (
            <DocumentLine
              key={field}
              name={label}
              of={name}
              value={fields[field]}
              onChangeText={(text) => model.write(paper, { [field]: text })}
            />
          ))}
          <ValidityField
            name="有效期至"
            of={name}
            end={fields.end}
            beginsInAYear
            onChoose={(end) => model.chooseEnd(paper, end)}
          />
        </>
      )}
    </DocumentCard>
  );
}

const LICENCES = {
  business: {
    title: '营业执照（有效期内）',
    icon: 'paper_business',
    name: '营业执照',
    lines: [
      ['holder', '公司名称'],
      ['number', '统一信用代码'],
      ['legalPerson', '法定代表人'],
    ],
  },
  food: {
    title: '食品经营许可证',
    icon: 'paper_food',
    name: '食品经营许可证',
    lines: [
      ['holder', '单位名称'],
      ['legalPerson', '法人姓名'],
      ['number', '许可证编号'],
    ],
  },
} as const;

const styles = StyleSheet.create({ photo: { flex: 1 } });
