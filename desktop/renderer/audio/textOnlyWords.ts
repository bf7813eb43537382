/** For an interview that came without a recording: nothing is missing. */
export const TEXT_ONLY = 'Text-only interview. No audio recording is linked to this source.'
