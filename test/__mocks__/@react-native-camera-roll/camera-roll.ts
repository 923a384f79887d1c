/** A phone whose album takes every picture. */
export const CameraRoll = { saveAsset: async () => undefined };
