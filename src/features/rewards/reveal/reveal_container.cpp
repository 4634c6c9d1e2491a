/*
 * Animates the packs and boxes that rewards come out of. A container breathes in an endless loop
 * until it is stilled, then adds its own motions to a sequence that its owner made, while
 * GetOpening gives the owner the times for the rest. A pack is torn by filling and emptying
 * images; a box swaps a closed picture for an opened one. Breathing, shaking and flying in act on
 * one node, so the loop has to be stopped before the next motion starts.
 */
#include "features/rewards/reveal/reveal_container.h"

#include "engine/tween.h"
#include "model/collection/item_types.h"
#include "model/shop/product_types.h"

REGISTER(RevealContainer, BaseController).Needs<GroupFader>();
REGISTER(TornPack, RevealContainer);
REGISTER(SprungBox, RevealContainer).Set("heavy", &SprungBox::isHeavy);

void RevealContainer::Breathe() {
  Tween::Scale(*rtContent, {0.95f, 1.05f}, 0.2f).Ease(Ease::LINEAR).Loops(Tween::ENDLESS, Tween::YOYO);
}

void RevealContainer::BeStill() {
  // Killing leaves the scale wherever the motion had it, hence the reset.
  Tween::Kill(*rtContent);
  rtContent->SetScale(1);
}

void RevealContainer::Shake() {
  BeStill();
  Tween::ShakeScale(*rtContent, {0.2f, 0.2f}, 0.2f);
}

// ---- A pack

void TornPack::SetPack(const PackType& type) {
  SpritePtr sprite = GetSpriteFromAtlas(type.spriteName, AtlasType::PACK);
  for (Image* image : {imgTop1.Get(), imgTop2.Get(), imgBottom.Get()}) image->SetSprite(sprite);
  static const char* const SIZES[] = {"small", "regular", "large", "mega", "ultra"};
  // SIZES is indexed by packSize's number, so the enum must keep the same order and have no value
  // above 4.
  const std::string size = SIZES[int(type.packSize)];
  imgBag->SetSprite(GetSpriteFromAtlas("pack_bag_" + size, AtlasType::PACK));
  for (Image* image : {imgStrip1.Get(), imgStrip2.Get()})
    image->SetSprite(GetSpriteFromAtlas("pack_strip_" + size, AtlasType::PACK));
  for (Image* image : {imgEdge.Get(), imgTop2Edge.Get()})
    image->SetSprite(GetSpriteFromAtlas("pack_edge_" + size, AtlasType::PACK));
}

void TornPack::PrepareUi() {
  RevealContainer::PrepareUi();
  // The loose part of the strip begins unseen; Open fills it at the pace at which imgTop1 empties.
  for (Image* image : {imgTop2.Get(), imgTop2Edge.Get(), imgEdge.Get()}) image->SetFillAmount(0);
  imgLight->SetAlpha(0);
}

const RevealContainer::Opening& TornPack::GetOpening() const {
  static const Opening OPENING{AudioType::PACK_TEARING, 0.5f, 1, 1, 1, -600};
  return OPENING;
}

void TornPack::Open(Tween& opening) {
  opening.Insert(0, Tween::Fill(*imgTop1, 0, 1).Ease(Ease::OUT_QUART));
  for (Image* image : {imgTop2.Get(), imgTop2Edge.Get(), imgEdge.Get()})
    opening.Insert(0, Tween::Fill(*image, 1, 1).Ease(Ease::OUT_QUART));
  opening.Insert(0, Tween::LocalPosition(*trTop2, {500, 120}, 1).Ease(Ease::OUT_QUART));
  opening.Insert(0, Tween::Rotation(*trTop2, -24, 1).Ease(Ease::OUT_QUART));
  opening.Insert(0.2f, Tween::Alpha(*imgLight, 1, 0.6f));
  // The fade runs from 0.8 to 1, so the strip is gone when the pack begins to drop.
  for (Image* image : {imgTop1.Get(), imgTop2.Get(), imgTop2Edge.Get()})
    opening.Insert(0.8f, Tween::Alpha(*image, 0, 0.2f));
}

// ---- A box

void SprungBox::SetBox(const BoxType& type) {
  imgClosed->SetSprite(GetSpriteFromAtlas(type.GetSpriteName(true), AtlasType::BOX));
  imgOpened->SetSprite(GetSpriteFromAtlas(type.GetSpriteName(false), AtlasType::BOX));
}

void SprungBox::PrepareUi() {
  RevealContainer::PrepareUi();
  imgOpened->GetNode().SetActive(false);
}

const RevealContainer::Opening& SprungBox::GetOpening() const {
  static const Opening HEAVY{AudioType::PACK_TEARING, 0.8f, 1.2f, 1.2f, 1.2f, -300};
  static const Opening LIGHT{AudioType::BOX_OPEN, 0.1f, 0.1f, 0.6f, 1.1f, -500};
  return isHeavy ? HEAVY : LIGHT;
}

void SprungBox::Breathe() {
  if (!isHeavy) return RevealContainer::Breathe();
  Tween::Scale(*rtContent, 1, 0.3f).From(Vec2{0, 0});
  Tween::LocalPosition(*rtContent, {0, 0}, 0.3f).From(Vec2{300, 300}).Ease(Ease::OUT_BACK);
  // The delay lets the growth from 0 to 1 end first, as both act on the scale.
  Tween::Scale(*rtContent, {0.95f, 1.05f}, 0.2f)
      .Delay(0.3f)
      .Ease(Ease::LINEAR)
      .Loops(Tween::ENDLESS, Tween::YOYO);
}

void SprungBox::Open(Tween& opening) {
  rtContent->SetLocalPosition({});  // it may still have been on its way
  if (isHeavy) {
    // The shakes follow one another and end at 0.6, before a heavy box springs open at 0.8.
    for (float time : {0.f, 0.2f, 0.4f}) {
      opening.Insert(time, Tween::ShakeScale(*rtContent, {0.2f, 0.2f}, 0.2f).Ease(Ease::OUT_QUART));
    }
  }
  opening.Insert(GetOpening().light, Tween::After(*this, 0, {this, &SprungBox::SpringOpen}));
}

void SprungBox::SpringOpen() {
  imgClosed->GetNode().SetActive(false);
  imgOpened->GetNode().SetActive(true);
  psDustFx->Play();
  Tween::PunchScale(*rtContent, {0.2f, 0.2f}, 0.2f);
}
