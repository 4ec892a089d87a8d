import { mapValues } from 'es-toolkit';
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { GestureResponderEvent, TextInputInstance, TextInputSelectionChangeEvent } from 'react-native';
import { holdUnsavedWork } from '@/common/unsavedWork';
import * as appState from '@/platform/appState';
import { focusAtEnd, select } from '@/platform/keyboard';
import { useAppSelector, useGetState } from '@/store/hooks';
import { createWriting, type Draft, type TypedTextField } from './createWriting';
import { useLineInView } from './useLineInView';

/**
 * The text of a field that people write in. While somebody writes, the field shows their draft; else it follows the
 * store. The draft is stored as they write, and the editing ends once, whatever ends it.
 */
export function useTypedText(field: TypedTextField) {
  const { place, storedText } = field;
  const owner = useAppSelector(({ user }) => user.membershipId ?? '');
  const getState = useGetState();
  const [draft, setDraft] = useState<Draft | null>(null);
  const [writing] = useState(() => createWriting(field, getState, setDraft));
  const input = useRef<TextInputInstance>(null);
  const isEditing = draft?.place === place && draft.owner === owner;

  // Ends the editing before `follow` below gets a field with another place: else the text would be stored there.
  // biome-ignore lint/correctness/useExhaustiveDependencies: another place or person ends the editing
  useLayoutEffect(() => () => writing.end(), [writing, owner, place]);
  useLayoutEffect(() => writing.follow(field));

  useEffect(() => {
    const stops = [
      holdUnsavedWork(writing.end, place),
      appState.onChange((now) => {
        if (now !== 'active') writing.store();
      }),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, [writing, place]);

  useLayoutEffect(() => {
    if (isEditing) focusAtEnd(input.current);
    else input.current?.blur();
  }, [isEditing]);

  const selection = useRef({ start: 0, end: 0 });
  // A newly loaded text is put above the draft: the cursor moves along, or it would stand among other words.
  useLayoutEffect(() => {
    if (!draft?.growth) return;
    const move = (place: number) => Math.max(0, place + (draft.growth ?? 0));
    selection.current = mapValues(selection.current, move);
    select(input.current, selection.current);
  }, [draft]);

  const line = useLineInView(isEditing);
  const wasEditing = useRef<boolean>(undefined);

  return {
    text: isEditing ? draft.text : storedText,
    isEditing,
    start: writing.start,
    end: writing.end,
    /** For a press in `area`. A mouse ends the editing first: without `wasEditing` the press would start it again. */
    toggle() {
      const isEnd = wasEditing.current ?? writing.isEditing();
      wasEditing.current = undefined;
      if (isEnd) writing.end();
      else writing.start();
    },
    /** For the view around the field and its buttons: all of it stays above the keyboard. */
    area: {
      ...line.area,
      onStartShouldSetResponderCapture(event: GestureResponderEvent) {
        wasEditing.current = writing.isEditing();
        line.touch(event);
        return false;
      },
    },
    input: {
      ref: input,
      value: (isEditing ? draft.text : storedText) ?? '',
      // For a field that is only drawn while it is edited.
      autoFocus: isEditing,
      onChangeText: writing.type,
      onSelectionChange({ nativeEvent }: TextInputSelectionChangeEvent) {
        selection.current = nativeEvent.selection;
      },
      onFocus() {
        wasEditing.current = undefined;
        writing.start();
      },
      onBlur: writing.end,
    },
  };
}
