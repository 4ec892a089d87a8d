/*
 * Draws every sample answer twice, once as an editable field and once as it looks in the report,
 * inside the feedback context that the report version gets. `answers` holds only what sets a
 * sample apart; `Answer` fills in the other props and keeps the text and attachments in state, so
 * typing and attaching work without a server.
 */
import { type ComponentProps, useState } from 'react';
import type { Attachment } from '@/model/records/attachment';
import { PlainAnswerField } from '@/ui/answers/AnswerField';
import { ActivityFeedbackContextProvider } from '@/ui/grading/ActivityFeedbackContext';
import { exercises, student } from './ExerciseSamples';
import { Piece } from './Piece';

type AnswerFieldProps = ComponentProps<typeof PlainAnswerField>;

const file: Attachment = { type: 'googleDriveFile', fileId: 'f', fileName: 'Mapa da chuva.png', mimeType: 'image/png' };
/**
 * Four small squares of plain colour as data URIs, so that no network is needed. The encoding
 * matters: a bare '#' of a colour would begin the fragment of the URI and cut the picture off.
 */
const photoURIs = ['#9cd', '#cd9', '#d9c', '#9dc'].map(
  (colour) =>
    `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" width="60" height="60"><rect width="100%" height="100%" fill="${colour}"/></svg>`)}`,
);

/**
 * In 'fotos' the failed uploads are `slice(2)` of four photos, the last two, so uploaded and
 * failed ones appear side by side.
 */
const answers: [string, Partial<AnswerFieldProps>][] = [
  ['um texto', { initialAnswerText: 'A água dos rios sobe, esfria lá no alto e cai de novo como chuva.' }],
  ['nada ainda', {}],
  ['fotos', { answerKind: 'photo', photoURIs, failedPhotoUploads: photoURIs.slice(2) }],
  ['nenhuma foto', { answerKind: 'photo' }],
  ['arquivos', { answerKind: 'google_drive_file', attachments: [file] }],
  ['nenhum arquivo', { answerKind: 'google_drive_file' }],
  ['uma escolha', { answerKind: 'choice' }],
];

/** An answer of each kind, while it can be changed and in the teacher's report. */
export const AnswerPieces = ({ fontScale }: { fontScale: number }) =>
  answers.map(([name, answer]) => (
    <Piece key={name} name={`Resposta: ${name}`} isRow={false}>
      <Answer place={name} scale={fontScale} canEditAnswer {...answer} />
      <ActivityFeedbackContextProvider canEditFeedback canEditAnswerGrade>
        <Answer place={`${name}, no relatório`} scale={fontScale} onActivityReport {...answer} />
      </ActivityFeedbackContextProvider>
    </Piece>
  ));

const nothing = () => undefined;

/**
 * The order of the props carries the meaning: defaults first, then the sample's own, then the
 * state, which must come last or the sample's first values would undo each change. `place` also
 * serves as the question id, so the two copies of a sample have different ones.
 */
function Answer({ place, ...answer }: Partial<AnswerFieldProps> & { place: string }) {
  const [text, setText] = useState(answer.initialAnswerText ?? null);
  const [attachments, setAttachments] = useState(answer.attachments ?? []);
  return (
    <PlainAnswerField
      activityId="atividade"
      answer={null}
      answerKind="text"
      drawingUri={null}
      exercise={exercises.essay}
      onAnswerTextChangeFinished={nothing}
      onEditAnswer={nothing}
      onPhotoPress={nothing}
      onSaveDrawing={nothing}
      photoURIs={[]}
      questionId={place}
      student={student}
      {...answer}
      attachments={attachments}
      initialAnswerText={text}
      onAnswerAttachmentsChange={setAttachments}
      onAnswerTextChange={setText}
      place={place}
    />
  );
}
