export const imagePickerSettingsForActivities = {
  /** Largest side in pixels. */
  maxSize: 1600,
  quality: 0.8,
  permissionRequestReason: 'Com esta permissão, você poderá responder às suas atividades enviando fotos',
  multiple: true,
  maxPhotos: 10,
  isForAnswer: true,
};
export const imagePickerSettingsForMural = { ...imagePickerSettingsForActivities, isForAnswer: false };
