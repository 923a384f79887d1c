import { operationPanel } from '../operationPanel';
import { ReviewsPage } from './ReviewsPage';
import { createReviews } from './reviews';

/** 用户评价: what customers think of their meals, and what the shop answers. */
export const panel = operationPanel({ create: createReviews, pages: { main: ReviewsPage } });
