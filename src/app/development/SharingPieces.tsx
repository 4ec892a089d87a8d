import { useState } from 'react';
import type { ExtraContentData } from '@/model/records/materials';
import { CommentThreadInfoButton } from '@/ui/comments/CommentThreadInfoButton';
import { SendCommentBox, SendCommentBoxAsButton } from '@/ui/comments/SendCommentBox';
import { ExtraContent, ExtraContentPreview } from '@/ui/materials/ExtraContent';
import { SharingCardHeader } from '@/ui/materials/SharingCardHeader';
import { longText, Piece } from './Piece';

const nothing = () => {};
const date = new Date(2026, 4, 12);
const material: ExtraContentData = {
  id: 'material',
  organizationId: 'school',
  syllabusId: 'syllabus',
  chapterId: 'chapter',
  isAnnouncement: false,
  title: longText,
  text: Array(4).fill(`${longText}.`).join(' '),
  attachments: ['ibge.gov.br', 'bn.gov.br', 'ufmg.br', 'usp.br'].map((host) => ({
    type: 'uri',
    uri: `https://www.${host}`,
  })),
  teacherName: 'Caio',
  teachersMembershipId: 'caio',
  teachersPictureUri: null,
  createdAt: date,
  updatedAt: date,
};

function WrittenComment({ isSubmitting }: { isSubmitting?: boolean }) {
  const [text, setText] = useState(longText);
  return (
    <SendCommentBox
      canSubmit={text.trim().length > 3}
      commentText={text}
      isSubmitting={isSubmitting}
      onSendCommentPress={nothing}
      setCommentText={setText}
    />
  );
}

/** What teachers share, and what their classes say about it. */
export const SharingPieces = () => (
  <>
    <Piece name="SharingCardHeader" isRow={false}>
      <SharingCardHeader chapterNumber={5} date={date} onChapterPress={nothing} />
      <SharingCardHeader date={date} />
    </Piece>
    <Piece name="ExtraContentPreview" use="Num cartão" isRow={false}>
      <ExtraContentPreview
        extraContent={material}
        numberOfAttachmentsToDisplay={3}
        onAttachmentPress={nothing}
        onExtraContentPress={nothing}
      />
    </Piece>
    <Piece name="ExtraContent" use="Inteiro" isRow={false}>
      <ExtraContent extraContent={material} onAttachmentPress={nothing} />
    </Piece>
    <Piece name="CommentThreadInfoButton">
      <CommentThreadInfoButton commentCount={1} onCommentThreadInfoPress={nothing} />
      <CommentThreadInfoButton commentCount={150} onCommentThreadInfoPress={nothing} />
    </Piece>
    <Piece name="SendCommentBox" isRow={false}>
      <WrittenComment />
      <WrittenComment isSubmitting />
    </Piece>
    <Piece name="SendCommentBoxAsButton" use="Leva aos comentários" isRow={false}>
      <SendCommentBoxAsButton onPress={nothing} />
    </Piece>
  </>
);
