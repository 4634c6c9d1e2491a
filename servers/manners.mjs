// The real servers know more of them.
const RUDE = ['idiot', 'stupid', 'loser', 'arse', 'damn', 'crap'];
export const isRude = (text) => RUDE.some((word) => text.toLowerCase().includes(word));
