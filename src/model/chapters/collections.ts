export const collection2018Id = '5a2575640f561e000c9b8939';
export const collection2019Id = '5b4f744f09b40c07776928b5';
export const collection2020Id = '5d6416cb6c2b1b5dc38af0c0';
export const collectionSandboxEngId = '5a29462005ce48000c3a09b8';
export const continuingEducationCollectionId = '5e504610f69a886e2de56240';
export const defaultContentCollection = '62bcce36ff4e1bc34b13191c';
