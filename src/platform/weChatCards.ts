interface Card {
  title: string;
  description: string;
  webpageUrl: string;
  /** 0 a chat, 1 Moments. */
  scene: 0 | 1;
  /** The address of a picture. */
  thumbImageUrl?: string;
}

/** A card that opens a web page. */
export type WebpageCard = Card;

/** A card that opens a page of a mini-program. */
export interface MiniProgramCard extends Card {
  /** The id of the mini-program. */
  userName: string;
  path: string;
  /** 0 the released one. */
  miniProgramType: 0;
}
