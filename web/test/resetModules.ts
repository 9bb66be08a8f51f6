import { vi } from 'vitest';
import './patience';

// Test files share one worker: every file starts with fresh singletons and the real time.
vi.resetModules();
vi.useRealTimers();
