#include "engine/log.h"
#include "engine/shine.h"
#include "tests/support/widget_test.h"
#include "ui/widgets/addressable_image_view.h"
#include "ui/widgets/addressable_prefab_view.h"
#include "ui/widgets/addressable_sprite_renderer.h"
#include "ui/widgets/badge_view.h"
#include "ui/widgets/decorations.h"
#include "ui/widgets/price_layout.h"
#include "ui/widgets/safe_area_layout.h"
#include "ui/widgets/view_disabler.h"

namespace {

struct PictureWidgetsTest : WidgetTest {
  static std::string NameOf(const SpritePtr& sprite) { return sprite ? sprite->name : "none"; }
};

TEST_F(PictureWidgetsTest, ThePictureAskedForLastIsSeen) {
  auto& view = Make<AddressableImageView>("<AddressableImageView sprite='gem'/>");
  const Image& image = *view.GetNode().GetComponent<Image>();
  EXPECT_FALSE(image.IsEnabled());  // the layout's picture is the author's alone
  auto note = [this](const char* name) {
    return [=, this](bool isLoaded) { Note(name + std::string(isLoaded ? "+" : "-")); };
  };
  view.SetImage("emoji_lol_1", AtlasType::NONE, note("lol"));
  view.SetImage("nothing", AtlasType::NONE, note("nothing"), {}, "emoji_cool_1");
  view.SetLocalImage("coin", AtlasType::UI, note("coin"));
  Wait(0.1f);
  EXPECT_EQ(NameOf(image.GetSprite()), "coin");
  EXPECT_EQ(Taken(), "coin+ ");

  view.SetImage("nothing", AtlasType::NONE, note("nothing"), {}, "emoji_cool_1");
  Wait(0.1f);
  EXPECT_EQ(NameOf(image.GetSprite()), "emoji_cool_1");
  view.SetImage("no_such_icon", AtlasType::UI, note("icon"));  // the atlas is there
  Wait(0.1f);
  EXPECT_FALSE(image.IsEnabled());
  EXPECT_EQ(Taken(), "nothing- icon- ");
}

TEST_F(PictureWidgetsTest, ATemplateTakesThePlaceOfTheOneBefore) {
  WriteLayout("Ball", "<Node/>");
  WriteLayout("Trail", "<Node/>");
  auto& view = Make<AddressablePrefabView>("<AddressablePrefabView/>");
  auto getChildren = [&] {
    std::string names;
    for (Node* child : view.GetNode().GetChildren()) names += child->GetName() + " ";
    return names;
  };
  view.SetPrefab("Ball");
  view.SetPrefab("Trail");
  Wait(0.1f);
  EXPECT_EQ(getChildren(), "Trail ");
  view.SetPrefab("Nothing", {}, [this] { Note("failed"); }, {}, "", "Ball");
  Wait(0.1f);
  EXPECT_EQ(Taken(), "failed ");
  EXPECT_EQ(getChildren(), "Ball ");
  view.SetPrefab("", [this](Node* instance) { Note(instance ? "made" : "none"); });
  Loop::Frame(0);
  EXPECT_EQ(Taken(), "none ");
  EXPECT_EQ(getChildren(), "");
}

TEST_F(PictureWidgetsTest, APictureInTheWorldHasItsPlaceAndSize) {
  Node& pitch = Node::Create("pitch");
  auto& view = AddressableSpriteRenderer::Create(pitch, "ball_frost_ui", {3, 3}, {2, 2}, "", 7, -1);
  Wait(0.1f);
  const WorldSprite& sprite = *view.GetNode().GetComponent<WorldSprite>();
  EXPECT_EQ(NameOf(sprite.GetSprite()), "ball_frost_ui");
  EXPECT_EQ(sprite.GetSize(), Vec2(2, 2));
  EXPECT_EQ(sprite.GetOrder(), 7);
  EXPECT_EQ(view.GetNode().GetPosition().z, -1);
  view.SetImage("", AtlasType::NONE, [this] { Note("loaded"); });
  Wait(0.1f);
  EXPECT_FALSE(sprite.IsEnabled());
  EXPECT_EQ(Taken(), "");
}

TEST_F(PictureWidgetsTest, ABadgeCallsForAttention) {
  auto& badge = Make<BadgeView>("<BadgeView style='badge'/>");
  EXPECT_FALSE(badge.GetNode().IsActive());
  badge.SetCount(3);
  Loop::Frame(0);
  EXPECT_EQ(Find<Label>(badge, "Text").GetText(), "3");
  auto isPulsing = [&] {
    Wait(0.1f);
    bool isMoving = badge.GetNode().GetScale().x != 1;
    Wait(0.9f);
    return isMoving;
  };
  EXPECT_TRUE(isPulsing());
  EXPECT_FALSE(isPulsing());
  Wait(3);
  EXPECT_TRUE(isPulsing());
  badge.SetCount(0);
  EXPECT_FALSE(badge.GetNode().IsActive());
}

TEST_F(PictureWidgetsTest, APriceShowsItsCurrency) {
  const struct {
    PriceType type;
    const char *text, *shownText, *icon;
  } cases[] = {
      {PriceType::COIN, "450", "450", "coin"},
      {PriceType::REWARDED_AD, "", "Free", "watch_ad"},
      {PriceType::IAP, "€ 4.99", "€ 4.99", "none"},
      {PriceType::COIN, "", "none", "none"},
  };
  auto& price = Make<PriceLayout>("<PriceLayout style='price'/>");
  auto expect = [&](const std::string& text, const std::string& icon) {
    EXPECT_EQ(Find(price, "Text").IsActive() ? Find<Label>(price, "Text").GetText() : "none", text);
    EXPECT_EQ(Find(price, "Icon").IsActive() ? NameOf(Find<Image>(price, "Icon").GetSprite()) : "none", icon);
  };
  for (const auto& c : cases) {
    price.SetData(c.type, c.text);
    Loop::Frame(0);
    expect(c.shownText, c.icon);
  }
  price.SetRewardedAdPrice(2, 5);
  Loop::Frame(0);
  expect("2/5", "watch_ad");
}

TEST_F(PictureWidgetsTest, AnEffectPopsInPlaysAndIsGone) {
  const struct {
    const char* attributes;
    float end;  // seconds until it is gone
  } cases[] = {{"loop='false'", 1.3f}, {"loop='true'", 2.8f}, {"for-game='false'", 100}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.attributes);
    Handle<SkeletalAnimationLayout> effect =
        Make<SkeletalAnimationLayout>("<SkeletalAnimationLayout max-scale='2' " + std::string(c.attributes) +
                                      "><Timeline name='animation' seconds='1'/></SkeletalAnimationLayout>");
    Wait(0.9f);
    EXPECT_EQ(effect->GetNode().GetScale().x, c.end < 100 ? 2 : 1);
    Wait(std::min(c.end, 5.f) - 1);
    EXPECT_TRUE(effect);
    Wait(0.3f);
    EXPECT_EQ(bool(effect), c.end == 100);
  }
}

TEST_F(PictureWidgetsTest, ContentKeepsOutOfTheNotch) {
  Screen::SetSize(2400, 1080);
  Screen::SetSafeArea({120, 60, 2160, 1020});
  auto& layout = Make<SafeAreaLayout>("<SafeAreaLayout anchor='stretch' vertical='true'/>");
  const Rectangle& rectangle = *layout.GetNode().GetRectangle();
  EXPECT_NEAR(rectangle.GetAnchorMin().x, 0.05f, 1e-5f);
  EXPECT_NEAR(rectangle.GetAnchorMin().y, 60 / 1080.f - 0.02f, 1e-5f);
  EXPECT_NEAR(rectangle.GetAnchorMax().x, 0.95f, 1e-5f);

  Platform::SetDevice(Device::IOS);
  Screen::SetOrientation(Orientation::LEFT);
  Loop::Frame(0);
  EXPECT_NEAR(rectangle.GetAnchorMin().x, 0.05f, 1e-5f);
  EXPECT_NEAR(rectangle.GetAnchorMax().x, 0.98f, 1e-5f);
  Screen::SetOrientation(Orientation::UNKNOWN);
  Screen::SetSafeArea({});
}

TEST_F(PictureWidgetsTest, ADisabledPanelIsGreyWithoutAnyLight) {
  auto& disabler = Make<ViewDisabler>("<Node with='ViewDisabler'><Image name='Icon' with='Shine'/></Node>");
  Image& icon = Find<Image>(disabler, "Icon");
  Shine& shine = Find<Shine>(disabler, "Icon");
  EXPECT_EQ(icon.GetEffect().grey, 1);
  EXPECT_FALSE(shine.IsEnabled());
  disabler.SetEnabled(false);
  EXPECT_EQ(icon.GetEffect().grey, 0);
  EXPECT_TRUE(shine.IsEnabled());
}

}  // namespace
