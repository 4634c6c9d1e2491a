// The pages that the game opens in a browser: short ones, since here they bind nobody.
const PAGES = {
  '/html/privacy.html': [
    'Privacy policy',
    'On this machine Vexokick keeps your account, your settings and your results in a file beside the local servers. Nothing is sent anywhere else.',
  ],
  '/html/terms.html': ['Terms of use', 'Play fair, be kind to the other team, and have fun.'],
};

export const isPage = (url) => url in PAGES;

export function answerPage(url, reply) {
  const [title, text] = PAGES[url];
  reply.setHeader('content-type', 'text/html; charset=utf-8');
  reply.end(`<!doctype html><html lang="en"><title>Vexokick: ${title}</title><h1>${title}</h1><p>${text}</p></html>`);
}
