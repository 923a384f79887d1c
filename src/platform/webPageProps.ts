import type { Ref } from 'react';

/** A foreign page inside the app. Scripts are texts: the phone's engine keeps no source of functions. */
export interface WebPageProps {
  /** An address (a PDF comes as a data address), or HTML with the address its links start from. */
  source: { uri: string } | { html: string; baseUrl?: string };
  /** What the page shows, for who listens to it. */
  accessibilityLabel?: string;
  scriptBeforeLoad?: string;
  scriptAfterLoad?: string;
  /** Asked before the page goes elsewhere. A browser does not ask. */
  shouldOpen?: (url: string) => boolean;
  /** The page may ask where the phone is, once the app may. */
  canLocate?: boolean;
  /** A text that the page posted. */
  onMessage?: (text: string) => void;
  onLoadStart?: () => void;
  onLoadEnd?: () => void;
  /** Gets the address at which the page stands, whenever it has loaded. A browser knows only the first. */
  onLocation?: (url: string) => void;
  /** From 0 to 1. */
  onProgress?: (progress: number) => void;
  onHttpError?: (status: number) => void;
  onError?: (error: WebPageError) => void;
  /** Stands between the texts of a page, scrolls with them, and has their ground. */
  isInset?: boolean;
  ref?: Ref<WebPageHandle>;
}

export interface WebPageError {
  code: number;
  description: string;
  /** What could not be loaded. */
  url?: string;
}

export interface WebPageHandle {
  reload(): void;
  /** Runs a script in the page that is shown. In a browser only HTML of the app itself takes one. */
  run(script: string): void;
  /**
   * Whether somebody has just pressed the page. A press counts once: what a page wants of the phone by
   * itself, again and again, it does not get.
   */
  takePress(): boolean;
}
