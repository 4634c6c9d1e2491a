/*
 * Draws a score banner with a character and a name. The SetMine functions add the player's own
 * character and name to a banner or its key and end in SetData, which fills the parts from copies
 * in a posted function.
 */
#include "features/rewards/pictures/score_banner_view.h"

#include "common/markup_text.h"
#include "model/account/user_records.h"
#include "model/collection/character.h"
#include "model/collection/item_records.h"
#include "model/known.h"

REGISTER(ScoreBannerView, View);

void ScoreBannerView::SetData(const ScoreBanner& scoreBanner, const Ref<Hero>& hero, int heroLevel,
                              const Ref<Accessory>& glasses, const Ref<Accessory>& collar,
                              const std::string& username) {
  Post([=, this] {
    if (scoreBanner.IsDefault()) {
      ivBg->SetLocalImage("sb_default_1");
    } else {
      ivBg->SetImage(scoreBanner.key);
    }
    tvUsername->SetText(username);
    characterLayout->SetHero(hero, heroLevel, false, false);
    characterLayout->SetGlasses(glasses, false);
    characterLayout->SetCollar(collar, false);
  });
}

void ScoreBannerView::SetMine(const std::string& key) {
  ScoreBanner scoreBanner;
  scoreBanner.key = key;
  SetMine(scoreBanner);
}

void ScoreBannerView::SetMine(const ScoreBanner& scoreBanner) {
  const Ref<Character> me = GetInventory()->GetCharacter();
  // A name may hold characters that the text would read as markup, so it is escaped here; SetData
  // shows a name as it gets it.
  SetData(scoreBanner, me->hero, me->GetLevel(), me->glasses, me->collar, EscapeMarkup(GetUser()->username));
}
