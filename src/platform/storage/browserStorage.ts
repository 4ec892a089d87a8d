/** In a browser, tells whether no other page uses the stored data. On phones there are no other pages. */
export const holdDevice = async (): Promise<boolean> => true;

/** Phones have nothing to prepare. */
export const prepareStorage = async (): Promise<void> => undefined;
