import { isElsewhere, isWordElsewhere } from './otherLanguages'
import { isSaidTo, VERBS } from './saidTo'
import { wordsOf } from './wordsOf'

/** First names that English also has as ordinary words, and short ones that other languages do. */
const FIRST_NAMES = wordsOf(`
  amber an angel april art ash august autumn basil bent bill blaze bob brook bud buddy can candy carol chance chase cherry
  chip christian chuck clay cliff coral crystal daisy dale dash dawn dean destiny dick do don dot drew duke dusty earl
  ebony eve even faith faye fern flora frank gale gene ginger glen grace grant guy hazel heather holly honey hope hunter
  in iris ivy jack jade jasmine jay jewel joy june justice kit lance lily long major mark marina mason max may melody
  mercy merry mike miles misty my nan nick noble no odd olive opal pansy pat patience pearl peg penny pierce pip poppy
  prudence randy ray reed rich river roar rob robin rocky rod rose ruby rusty sage sandy scarlet scout skip sky so star
  storm sue summer sun sunny trinity victor viola violet wade ward warren will willow winter wren
  are ask blessing comfort favour friday gift happy innocent last lucky memory monday peace per precious promise said sang
  son sunday tan tin tone trust wisdom
  al bin das de del den der di du el la las le les san ten van von
`)

/** Surnames, places and services that are words too. */
const OTHER_NAMES = wordsOf(`
  a act aid and apple baker ball bank banks barber barking bath battle bean bear bell bend best bird bishop black blue
  bond boots booth boulder brewer bridge bridges bright brown buffalo bull burn burns bury bush butcher butler carpenter
  carter case castle chambers china church close compass cook cork cotton crisis cross crow dance day deal derby dove
  drake early east eye fair farmer field fields finch fish fisher flint flower flowers focus ford forest foster fox french
  frost fry game gap gates glass go gold good gray green grey grove guest guides hall ham hand hardy hare hart hawk hay he
  head heath hill hood horn house hull hung hunt it jersey joiner jordan judge key king knight lamb lane law lie little
  lock lodge love low man marsh mill miller mills mind mobile monk moon moor moss mull new next nice north oak of orange
  page pain painter parish park parsons peel pike plant pole pond pool pope porter potter pound power price prince prior
  quick read reading refuge relate rest rice ring rivers rock root rugby rush rye sale sales salt sandwich savage scope
  self settle sharp shell shelter shepherd shore short silver singer skinner small smart smith snow song south spring
  steel still stone street strong swan swift target temple thatcher the thorn turkey turner us vale wake walker wall
  waters way weaver wells west wheeler white who wise wolf wood woods worth young
`)

const isEnglish = (word: string): boolean => FIRST_NAMES.has(word) || OTHER_NAMES.has(word)

const everyWord = (name: string, isWord: (word: string) => boolean): boolean => {
  const words =
    name
      .normalize()
      .toLowerCase()
      .match(/[\p{L}\p{M}]+/gu) ?? []
  return words.length > 0 && words.every((word) => isWord(word) || isWord(word.replace(/s$/, '')))
}

/** Whether a name reads as ordinary words in small letters. Somebody who lists "the church" so means just that. */
export const isAlsoWords = (name: string): boolean =>
  everyWord(name, (word) =>
    name === name.toLowerCase() ? FIRST_NAMES.has(word) : isEnglish(word) || isWordElsewhere(word),
  )

/**
 * "The Shelter", but not "the shelter", and "Grace May", but not "Grace may". Months have a capital, and who writes
 * "june" can mean somebody.
 */
const HAS_SMALL_WORD = /(?<!\p{L})(?!(?:a|and|april|june|of|the)(?!\p{L}))\p{Ll}/u

/** Small words that are names elsewhere, or of services: "it said so". */
const NOBODY = /^(?:an|and|are|can|do|even|in|it|my|next|no|of|on|self|so|still|the|us|who)$/i
const IS_CALLED =
  /(?<!\p{L})(?:mrs?|ms|dr|aunt|auntie|uncle|frau|herrn?|tante|onkel|madame|monsieur|señora?|signora?|mevrouw|meneer|called|named|name(?:['’]s| is| was)|hei(?:ß|ss)[et]|llam[ao]|chiam[ao]|appelle)\.?\s+$/iu
/** "My uncle will know", "meine Frau will nicht", but not "did your uncle will know", nor "dr may see you". */
const IS_RELATIVE =
  /(?<!\p{L}|(?:did|does)\s)(?:my|your|his|her|our|their|the|aunt and|der|die|ihre?|unsere?|\p{L}?eine?)\s+(?:aunt|auntie|uncle|frau|herr|tante|onkel)\s+$/iu
const GOES_ON =
  /^\s+(?:(?:always|also|just|never|not|only|probably|soon|still)\s+)?(?:be|bring|call|come|do|drive|find|get|give|go|have|help|keep|know|leave|look|make|need|pay|say|see|stay|take|talk|tell|think|try|visit|want|das|es|nicht|nie|nur)(?!\p{L})/u
/** "The young guy said", but not "our young mark said". */
const HAS_ARTICLE =
  /(?<!\p{L})(?:(?:an?|the|this|every|some|another|my|your|his|her|our|their|no|le|la|el|il)|(?:an?|one|the|this|some|another)\s+(?:nice|old|older|other|young|younger))\s+$/iu
const SPEAKS =
  /^\s+(?:(?:me|m['’]a|mi ha|a)\s+)?(?:said|says|told|asked|rang|phoned|replied|sagte|sagt|fragte|meinte|dijo|preguntó|dit|demandé|disse|detto|zei|vroeg|dedi)(?!\p{L})/iu

/** Speech recognition writes names in small letters too: "frau klein", "my name is hope", "then will said". */
const isPersonThere = (word: string, before: string, after: string): boolean =>
  !NOBODY.test(word) &&
  !(/^(?:may|will)$/i.test(word) && IS_RELATIVE.test(before) && GOES_ON.test(after)) &&
  (IS_CALLED.test(before) || (SPEAKS.test(after) && !HAS_ARTICLE.test(before)))

/** A sentence, also in a list of points, but not what follows "Dr." */
const BEGINS = /(?:^|[\n?!¿¡…:–—]|(?<!(?<!\p{L})(?:Mrs?|M[sx]|Dr|Prof|Rev|St))\.)[\s"'“”‘’*_•-]*$/u
/** The same, or what somebody said: ‘He asked, "Will you come?"’ */
const BEGINS_OR_IS_QUOTED = new RegExp(`${BEGINS.source}|[\\s,(]["'“‘]$`, 'u')
const MONTH = /^(?:april|may|june|august|spring|summer|sommer|autumn|winter)$/i

type Place = readonly [word: RegExp, before: RegExp, after: RegExp]

/** Where words have a capital too, and nobody can be meant: which of them, after what, and before what. */
const CAPITAL_WORDS: readonly Place[] = [
  // "I WILL NOT!"
  [/^(?:CAN|DO|MAY|WILL)$/, /(?<!\p{L})(?:I|YOU|HE|SHE|IT|WE|THEY|THAT|THIS|WHO)\s+$/u, /^/],
  [/^(?:In|It|Us)$/, BEGINS, /^./],
  // "Bueno, no sé", "Bueno la verdad", but not "Bueno me ayudó"
  [
    /^Bueno$/,
    BEGINS,
    /^(?:[,.…]|\s+(?:a mí|a ver|claro|cuando|el|en|entonces|es que|eso|la|los|mis?|no sé|nosotros|porque|pues|sí|yo)(?!\p{L}))/u,
  ],
  // "im Mai", "Anfang Mai", "am 3. Mai", "seit Mai 2019", "en mai", but not "pienso en Mai"
  [/^mai$/i, /(?<!\p{L})(?:im|anfang|mitte|ende|mois de|(?:am|der|le)\s\d\d?\.?)\s+$/iu, /^/],
  [/^mai$/, /(?<!\p{L})(?:1er|depuis|en|letzten|seit)\s+$/iu, /^/],
  [/^mai$/i, /^/, /^\s+(?:19|20)\d\d(?!\d)/],
  // "Young people", "Are people", "Hope things change", but not "June things got worse"
  [
    /^(?:are|best|black|brown|christian|early|even|french|good|happy|hope|innocent|last|little|long|lucky|new|next|nice|odd|precious|rich|small|strong|summer|sunny|white|winter|wise|young)$/i,
    BEGINS,
    /^\s+(?:people|women|men|children|girls|boys|ones|things?|days|hours)(?!\p{L})/u,
  ],
  // "a Christian family", "an April morning"
  [/^(?:christian|april|may|june|august)$/i, /(?<!\p{L})an?\s+$/iu, /^\s+\p{Ll}/u],
  // "in May", "last summer", "the end of June", but not "in June’s kitchen", nor "I confided in June"
  [
    MONTH,
    /(?<!\p{L}|(?:believ|confid|faith|interest|trust)\p{L}*\s)(?:(?:during|early|every|im|in|last|late|next|(?:beginning|end|middle|start) of)\s+|mid[-‐‑–\s])$/iu,
    /^(?!['’]s)/u,
  ],
  // "not since May.", but not "since May left"
  [MONTH, /(?<!\p{L})(?:since|until)\s+$/iu, /^(?:[^\p{L}\s'’]|$)/u],
  // "on a Friday", as some are called Sunday
  [/^(?:fri|mon|sun)day$/i, /(?<!\p{L})(?:an?|every|last|next|on|the)\s+$/iu, /^(?!['’]s)/u],
  // "on May 3", "it was May 3", "May 3rd", "May 3, 2019", "May 2019", but not "I married June 40 years ago"
  [MONTH, /(?<!\p{L})on\s+$/iu, /^\s+\d/],
  [
    MONTH,
    /(?<!\p{L})(?:since|until|it was)\s+$/iu,
    /^\s+\d\d?(?!\d|\s+(?:or|to)\s|\s+\p{L}{3,}s(?!\p{L}))/u,
  ],
  // "The 3rd of May was a Sunday"
  [MONTH, /\d(?:st|nd|rd|th)\s+of\s+$/iu, /^(?!['’]s)/u],
  [
    MONTH,
    /^/,
    /^\s+(?:the\s+)?(?:\d\d?(?:st|nd|rd|th|,?\s+(?:19|20)\d\d(?!\d))|(?:19|20)\d\d(?!\d|\s+\p{L}{3,}s\s))/iu,
  ],
]

/** "Will you come", "Will people judge me", "May she rest", "Will Ann come?" */
const HELPS: Place = [
  /^(?:can|do|may|will)$/i,
  BEGINS_OR_IS_QUOTED,
  /^\s+(?:(?:I|you|we|they|it|not|to|people|women|men|children|things)(?!\p{L})|(?:s?he|this)\s+(?:be|end|live|rest)(?!\p{L})|[^.?!…,]+\?)/iu,
]

/** And where nobody is, unless the word does something: "So was born here" tells of somebody. */
const IDLE_WORDS: readonly Place[] = [
  // "Are the nurses nice?", but not "Are what was it like?"
  [
    /^are$/i,
    BEGINS,
    /^\s+(?:(?:you|we|they)(?!\p{L})|(?![^?]*\s(?:is|was|has|had|said)\s)[^.?!…,]+\?)/iu,
  ],
  [/^hope$/i, BEGINS, /^\s+(?:I|you|we|they|it|not|so|to)(?!\p{L})/iu],
  // "Hope that helps", but not "Hope she cried"
  [
    /^hope$/i,
    BEGINS,
    /^\s+(?:that|this|it all|all|everything)\s+(?:goes|helps|makes|works)(?!\p{L})/iu,
  ],
  [/^(?:no|so)$/i, BEGINS, /^./],
  // "My mother", "An apple", but not "My, thank you", nor "An then left"
  [/^My$/, BEGINS, /^\s+(?!(?:and|or)\s)\p{L}/u],
  [/^An$/, BEGINS, /^\s+(?!and\s)(?:[aeiou]|ho[nu]|\p{Lu})/u],
  // "3rd of May", but not "in 2004 June …"
  [MONTH, /(?<!\d)(?:[0-2]?\d|3[01])(?:st|nd|rd|th)?(?:\s+of)?\s+$/iu, /^(?!['’]s)/u],
  // "Until May we waited", "since june i slept", but not "until May sat down", nor "before june and i met"
  [MONTH, /(?<!\p{L})(?:since|until)\s+$/iu, /^\s+(?:I|it|they|we|you)(?!\p{L})/iu],
]
const DOES = new RegExp(
  String.raw`^\s+(?:(?:is|was|has|had|did|would)(?!\s+(?:I|you|s?he|we|they)(?!\p{L}))|${VERBS})(?!\p{L})`,
  'u',
)

/** Where nothing has a capital, "claire" is mostly her, but "klein" and "julio" are still words. */
const MOSTLY_NAMES =
  /(?<!\p{L})(?:claire|gloria|mai|marguerite|pierre|pilar|rosa|salvador)(?!\p{L})/iu
/** After a pause, lines go on in small letters: "et c’était pas claire." */
const HAS_SENTENCES = /[\p{Lu}.?!…]/u

/** "Une idée très claire", as codes and passages have it too, which often begin small. */
const IS_DESCRIBED =
  /(?<!\p{L})(?:del|eine?|el|las?|los|uma|una?|une|les?|des|étais|suis|muy|más|tan|très|trop|plus)\s+$/iu

/** Whether such a name, where it stands in a text, is the ordinary word. */
export function isWordThere(text: string, start: number, end: number): boolean {
  const written = text.slice(start, end)
  const before = text.slice(Math.max(0, start - 80), start)
  const after = text.slice(end, end + 200)
  const isThere = ([word, isBefore, isAfter]: Place) =>
    word.test(written) && isBefore.test(before) && isAfter.test(after)
  if (HAS_SMALL_WORD.test(written)) {
    // "Claire" is a word in French alone.
    const isWord =
      everyWord(written, isEnglish) ||
      CAPITAL_WORDS.some(isThere) ||
      (isElsewhere(before + after) &&
        (!MOSTLY_NAMES.test(written) || HAS_SENTENCES.test(text) || IS_DESCRIBED.test(before)))
    return isWord && !isPersonThere(written, before, after)
  }
  return (
    CAPITAL_WORDS.some(isThere) ||
    (isThere(HELPS) && !isSaidTo(after)) ||
    (!DOES.test(after) && IDLE_WORDS.some(isThere))
  )
}
