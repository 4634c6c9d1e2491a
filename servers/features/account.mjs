// What is kept for a player as texts of the game's own: the settings, and what it remembers.
export const rest = {
  'userPrefs/setSettings': ({ request, account }) => { account.settings = request.value; },
  'userPrefs/getSettings': ({ account }) => ({ settings: account.settings }),
  'userPrefs/setPreferences': ({ request, account }) => { account.preferences = request.value; },
  'userPrefs/getPreferences': ({ account }) => ({ preferences: account.preferences }),
};

export const initData = {
  userSettings: ({ account }) => account.settings,
  userPrefs: ({ account }) => account.preferences,
};
