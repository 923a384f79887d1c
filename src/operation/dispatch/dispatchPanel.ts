import { operationPanel } from '../operationPanel';
import { DispatchPage } from './DispatchPage';
import { createDispatch } from './dispatch';

/** 商品派发: what the platform supplies, switched on and off by the shop. */
export const panel = operationPanel({ create: createDispatch, pages: { main: DispatchPage } });
