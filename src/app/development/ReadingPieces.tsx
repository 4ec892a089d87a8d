import { useState } from 'react';
import { View } from 'react-native';
import { Provider } from 'react-redux';
import { colors } from '@/common/styles/colors';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { GenericErrorPage } from '@/kit/feedback/GenericErrorPage';
import { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { ReportProblemModal } from '@/ui/chapters/report/ReportProblemModal';
import { EditHighlightModal } from '@/ui/highlights/editor/EditHighlightModal';
import { ViewHighlightsModal } from '@/ui/highlights/list/ViewHighlightsModal';
import { createExerciseStore } from './ExerciseSamples';
import { longText, Piece } from './Piece';

const store = createExerciseStore();
const mark = (id: string, authorId: string | null, comment: string | null) =>
  new ChapterHighlight({ id, authorId, chapterId: 'agua', comment, content: '<p>A água evapora.</p>' });
const own = new ChapterHighlight({ ...mark('own', null, `${longText}. `.repeat(9)), hashtags: ['prova', longText] });
const others = [mark('first', 'gone', 'Cai na prova de sexta.'), mark('second', 'gone', null)];

const primaryColor = colors.BLUE_TWO;
const nothing = () => {};

/** The sheets that open over a chapter, and the page for a rating that could not be sent. */
export function ReadingPieces() {
  const [open, setOpen] = useState('');
  const close = () => setOpen('');
  const opener = (name: string) => <ChipButton label={name} type="BORDERED" onPress={() => setOpen(name)} />;
  const editor = { highlight: own, onClose: close, onDelete: close, onHide: nothing, onSave: nothing, primaryColor };
  const list = { onDismiss: close, onHide: nothing, onRequestCreate: close, onRequestEdit: close, primaryColor };
  const report = { errorText: longText, isOnline: true, isSubmitting: false, onHide: close, onRetry: close };
  return (
    <Provider store={store}>
      <Piece name="EditHighlightModal">
        {opener('De estudante')}
        {opener('De docente')}
        <EditHighlightModal {...editor} showDefaultHashtags visible={open === 'De estudante'} />
        <EditHighlightModal
          {...editor}
          shouldAnimateSwitchToggle
          showDefaultHashtags={false}
          showShareButton
          visible={open === 'De docente'}
        />
      </Piece>
      <Piece name="ViewHighlightsModal">
        {opener('Com o próprio')}
        {opener('Só de outros')}
        <ViewHighlightsModal
          {...list}
          highlights={[own, ...others]}
          showCreateEmptyView={false}
          visible={open === 'Com o próprio'}
        />
        <ViewHighlightsModal {...list} highlights={others} showCreateEmptyView visible={open === 'Só de outros'} />
      </Piece>
      <Piece name="ReportProblemModal">
        {(['form', 'success', 'error'] as const).map((status) => (
          <View key={status}>
            {opener(`Reporte: ${status}`)}
            <ReportProblemModal {...report} onSubmit={close} status={status} visible={open === `Reporte: ${status}`} />
          </View>
        ))}
      </Piece>
      <Piece name="GenericErrorPage" isRow={false}>
        <GenericErrorPage onRetry={nothing} />
      </Piece>
    </Provider>
  );
}
