import { useEffect, useRef, useState } from 'react';
import {
  ALREADY_DELIVERED_ERROR_MESSAGE,
  changeExamDevice,
  DEVICE_CONFLICT_ERROR_MESSAGE,
  startExam,
} from '@/actions/exams';
import { logError } from '@/common/reports/log';
import { readRefusal } from '@/data/network/readRefusal';
import type { ExamSyncStatus } from '@/store/exams/examSyncStatus';
import { useAppDispatch } from '@/store/hooks';

interface Entry {
  /** Called once the school has opened the exam for this device. */
  onEntered(): void;
  /** Called where the school no longer has the exam. */
  onGone(): void;
}

/** Leads into an exam. `status` tells how the student's request went. The app's own requests don't change it. */
export function useExamStart(examId: string, entry: Entry) {
  const dispatch = useAppDispatch();
  const [status, setStatus] = useState<ExamSyncStatus>();
  const [isAlreadyDelivered, setAlreadyDelivered] = useState(false);
  const latest = useRef(0);
  useEffect(
    () => () => {
      latest.current = Number.POSITIVE_INFINITY;
    },
    [],
  );

  async function enter(ask: typeof startExam, pending: ExamSyncStatus, failed: ExamSyncStatus) {
    const request = ++latest.current;
    setStatus(pending);
    try {
      await dispatch(ask(examId));
      // The exam opens even if the student has closed the dialog meanwhile, but not if they have left the cover.
      if (Number.isFinite(latest.current)) entry.onEntered();
    } catch (error) {
      logError(error);
      if (request !== latest.current) return;
      const { status: code, errorMessage } = readRefusal(error);
      setAlreadyDelivered(errorMessage === ALREADY_DELIVERED_ERROR_MESSAGE);
      setStatus(errorMessage === DEVICE_CONFLICT_ERROR_MESSAGE ? 'device-conflict' : failed);
      if (code === 404) entry.onGone();
    }
  }
  return {
    status,
    /** Whether another device holds the exam. */
    isConflicting: status === 'device-conflict' || status === 'processing-device-change',
    isAlreadyDelivered,
    start: () => void enter(startExam, 'pending', 'error'),
    changeDevice: () => void enter(changeExamDevice, 'processing-device-change', 'device-change-error'),
  };
}
