import { wordsOf } from './wordsOf'

/**
 * Names that are ordinary words in other languages than English. Of German, whose nouns have a capital, only the others
 * are here. In a language that is missing, such a word is hidden too.
 */
const WORDS_ELSEWHERE = wordsOf(`
  alt braun ernst fromm früh gelb grau gross groß grün gut hell jung klein krumm kühn kurz lang lieb neu reich sauer schwarz
  stark stolz süß weiss weiß weit
  bakker bloem boer bos bruin dekker dijk groot haan jong kok koning kort kramer laan meester molen prins rood smid visser vos
  vrij wit zwart
  aimé aimée ange beau belle berger blanc blanche bois bon bonne boucher boulanger brun charpentier chevalier claire clément
  comte constant désirée fleur fontaine gentil grand grande gros joli loup marchand marguerite marin meunier moulin noir noire
  perle petit petite pierre prudent reine renard rivière roi rose roux tailleur vert vieux violette
  abril alegría alma amor arroyo blanca blanco bravo bueno buena caballero cabello cabeza calle calvo camino campo campos cano
  casa casas castillo claro conde cordero cortés costa crespo cruz delgado dolores domingo escudero esperanza estrella flor
  flores franco fuente fuentes gallo gloria gordo gracia guerra guerrero hermoso iglesia iglesias julio justo leal león luna
  luz manso manzano mar mayo milagros molina molino monte montes moreno nieves pardo pastor paz peña perla piedra pilar pino
  plaza prado puente puerta remedios rey reyes rico roble robles roca rojo romero rosa rubio río ríos salas salvador santo
  santos serrano sierra sol soledad toro torre torres valle vega ventura vida vivo zapatero ángel ángeles
  barros bom branco carvalho coelho cordeiro dias esperança ferreiro ferro fonte glória graça leite leão lima lobo machado
  mata matos neto neves nobre oliveira pena pinheiro pinto prata preto ramos ribeiro rocha salgado serra silva sobrinho
  amato angeli angelo barbieri basso bella bello bianca bianchi bianco bruna bruno caro cavalli cavallo chiara conte conti
  fabbri farina felice fiore fiori galli gioia grandi grassi grasso grazia greco grigio leone leoni longo luce lungo lupo
  marina monti moro neri nero orsi orso pace pagano papa pastore piccoli piccolo ponte porta ricci riccio riva rossa rossi
  rosso russa russi russo sala santi sarti serena speranza stella testa verde verdi villa vitale vittoria volpe
  aslan ateş avcı aydın bahar barış bilge bulut ceylan çelik çiçek çınar çoban damla demir deniz derya devrim dilek doğan
  duygu elmas emek evrim eylem eylül güler güneş güven inci ipek kader kaplan kara kartal kaya kurt melek mutlu nur onur özgür
  özlem sarı savaş sevgi sevinç şahin taş toprak umut uzun ümit yağmur yavuz yiğit yıldız zafer
  baran biały cichy czarny duda kos kot kowal kozioł król kruk lis mały mróz nowy róża sikora sowa stary wesoły wilk wrona zając
  beran bílý černý holub kovář král malý mladý novotný růžička smutný starý suchý tichý veselý vlk zeman
  berg björk björn bjørn dahl dal ek frisk glad haug holm lilja lind liv lund lång ros saga smed sten strand vik
  aamu armas helmi ilma ilo järvi kallio kivi koivu koski kukka laakso lahja lahti laine lehto lumi meri mäki niemi nurmi onni
  pilvi rauha saari salo satu sulo suvi säde taisto toivo tuuli usko virta
  erős fehér farkas juhász katona király kis kovács lakatos magyar molnár nagy német piros pap róka rózsa szabó szép szőke
  takács török vadász varga virág vörös
  albu mare negru popa ursu
  белый вера ветер волк голубь заяц зима злата кузнец лев любовь мельник мила мир мороз надежда роза света слава сокол черный
  віра коваль кравець любов надія ткач швець
  αγάπη ειρήνη ελπίδα ζωή σοφία χαρά
  agung bagus bintang bulan bunga cinta indah intan kasih lestari mawar melati putra putri raja ratu
  bình cúc dũng hiền hoa hà hùng hương hạnh hải hồng lan liên mai minh nga ngọc phượng sen sơn thu thắng tâm vân xuân yến đào
  amani baraka furaha imani neema rehema tumaini upendo zawadi
`)

/** Small words that tell these languages from English. */
const SMALL_WORDS = wordsOf(`
  aber als auch auf aus bei bin dann das dem der des doch du ein eine einem einen einer es für ganz habe haben hatte ich
  ihr im ist ja kein mein meine mich mir mit nach nicht noch nur oder schon sehr sein sich sie sind und uns von vor waren wenn
  wie wir wird zu zum zur über
  aan dat deze een haar heb heel het hij hoe ik je maar mijn naar niet ons ook te toen uit veel voor waar wij ze zij zijn
  au aussi aux avec avait ce ces cette dans de elle elles est et il ils j la le les leur lui mais moi mon ne nous
  où pas plus qu quand que qui sa ses sont sur très tu un une vous était été
  al como con cuando del el ella ellos en eso esta estaba está había las lo los más mi muy nada nos pero por
  porque qué se ser si su sí también tengo todo una yo
  ao da dos ela ele em eu foi isso meu minha muito na nas não os para pela pelo são sem seu
  sua também tem uma você
  alla anche aveva che chi ci dal della di gli hanno io mia mio molto nel
  nella non perché più questo sono suo tutto è
  ama bana bir biz bu çok çünkü daha değil gibi ile için ki olarak sonra ve vardı yok
  bardzo był była było jak jest mnie nie od się są tak tego za że byl byla být já jsem který
  velmi
  att av det detta för från han har hon hun ikke inte jag jeg med mig min mycket meget och og på sig som til
  var vi är
  ei hän joka kun minä mutta niin oli olen että
  az egy ez és hogy igen nem volt
  cu este în nu pe și
  без был была было в вот и к как мне моя мой мы на не но он она они от по с так у что это я
  він вона й та це що є
  από για δεν είναι ήταν η και με μου να ο οι στο τη την το του
  adalah aku dan dengan ini itu ke saya tidak yang
  các của có cho không là một người rất tôi và với được
  kwa ni wa
`)

/** Whether English has a name that is an ordinary word elsewhere. */
export const isWordElsewhere = (word: string): boolean => WORDS_ELSEWHERE.has(word)

/** "Claire and Ella" are in English, though "ella" is a Spanish word. German has "IT" in it, too. */
const ENGLISH = wordsOf(
  'and because from his it like she that the then there they this what when with you',
)

/** Whether a text is in one of these languages, as far as its words tell. "We’ve" has no Turkish one. */
export function isElsewhere(text: string): boolean {
  const words =
    text
      .normalize()
      .toLowerCase()
      .match(/(?<!['’\p{L}\p{M}])[\p{L}\p{M}]+/gu) ?? []
  const count = (small: ReadonlySet<string>) => words.filter((word) => small.has(word)).length
  return count(SMALL_WORDS) > count(ENGLISH)
}
