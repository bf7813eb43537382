import { isAvatarToken } from '../../shared/avatars/avatarTokens'
import type { ExportPictures } from '../../shared/export/exportStyle'
import { byId } from '../../shared/plain/byId'
import { anonymiseText } from '../../shared/pseudonyms/pseudonymise'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { api } from '../frame/api'
import { interviewerPicture, participantPicture } from './personPicture'

/** The pictures that stand beside names in the documents of a study. */
export class DocumentPictures {
  /** Of participants, by interview, each read once: only who has no face there is drawn by name. */
  readonly #names = new Map<string, Promise<string>>()

  constructor(private readonly projectId: string) {}

  async of(
    { transcripts, interviewer_name }: Pick<ProjectDetail, 'transcripts' | 'interviewer_name'>,
    interviewIds: readonly string[],
    anonymised: boolean,
  ): Promise<ExportPictures> {
    const listed = anonymised ? await api.pseudonym.list(this.projectId) : []
    const known = byId(transcripts)
    const participants: Record<string, string> = {}
    for (const interview of interviewIds.flatMap((id) => known.get(id) ?? [])) {
      const { id, title, avatar_id } = interview
      const name = isAvatarToken(avatar_id) ? '' : await this.#nameIn(id)
      // A title can hold a name that is on no list.
      const shown = anonymiseText(name, listed) || (!anonymised && title) || 'Participant'
      const picture = participantPicture(shown, interview)
      if (picture) participants[id] = picture
    }
    const interviewer = anonymiseText(interviewer_name ?? '', listed) || 'Interviewer'
    return { participants, interviewer: interviewerPicture(interviewer) }
  }

  #nameIn(interviewId: string): Promise<string> {
    const reading =
      this.#names.get(interviewId) ??
      api.transcript.load(this.projectId, interviewId).then(
        ({ participant_pseudonym }) => participant_pseudonym?.trim() ?? '',
        () => '',
      )
    this.#names.set(interviewId, reading)
    return reading
  }
}
