import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { makeExtraContent } from '@/actions/testing/makeExtraContent';
import type { Attachment } from '@/model/records/attachment';
import { ExtraContent, ExtraContentPreview } from './ExtraContent';

const links = ['a.br', 'b.br', 'c.br', 'd.br'].map((uri): Attachment => ({ type: 'uri', uri }));
const onAttachmentPress = jest.fn();
const countLinks = () => screen.queryAllByText(/\.br$/).length;

test('a card shows three attachments, and the others when they are asked for', async () => {
  const preview = (count: number, disabled = false) => (
    <ExtraContentPreview
      disabled={disabled}
      extraContent={makeExtraContent({ attachments: links.slice(0, count) })}
      numberOfAttachmentsToDisplay={3}
      onAttachmentPress={onAttachmentPress}
    />
  );
  render(preview(3));
  expect([countLinks(), screen.queryByText(/^Ver/)]).toEqual([3, null]);
  screen.rerender(preview(4, true));
  fireEvent.press(screen.getByText('a.br'));
  for (const [text, count] of [
    ['Ver mais (1)', 4],
    ['Ver menos', 3],
  ] as const) {
    fireEvent.press(screen.getByText(text));
    await waitFor(() => expect(countLinks()).toBe(count));
  }
  expect(onAttachmentPress).not.toHaveBeenCalled();
});

test.each([
  ['a notice', { isAnnouncement: true }, ['Saída', 'Ver recado']],
  ['a material', { isAnnouncement: false }, ['Saída', 'Ver material']],
  ['one with nothing in it', { title: null, text: null, isAnnouncement: false }, ['Ver material']],
])('%s opens from its card', async (_, fields, texts) => {
  const extraContent = makeExtraContent(fields);
  const open = jest.fn();
  render(
    <ExtraContentPreview
      extraContent={extraContent}
      onAttachmentPress={onAttachmentPress}
      onExtraContentPress={open}
    />,
  );
  expect(screen.getAllByText(/./).map(({ props }) => props.children)).toEqual(texts);
  fireEvent.press(screen.getByTestId('see-extra-content-button'));
  await waitFor(() => expect(open).toHaveBeenCalledWith(extraContent));
  screen.unmount();
  render(<ExtraContent extraContent={extraContent} onAttachmentPress={onAttachmentPress} showTitle={false} />);
  expect(screen.queryByText(/./)).toBeNull();
});
