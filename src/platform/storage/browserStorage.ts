/** Whether this page has the device for itself. On a phone there is no other. */
export const holdDevice = async (): Promise<boolean> => true;

/** Phones have nothing to prepare. */
export const prepareStorage = async (): Promise<void> => undefined;
