/**
 * Builds the plain actions that show and dismiss the no-connection alert.
 */
export const triggerNoConnectionAlert = () => ({ type: 'TRIGGER_NO_CONNECTION_MODAL' }) as const;

export const dismissNoConnectionModal = () => ({ type: 'DISMISS_NO_CONNECTION_MODAL' }) as const;
