#pragma once

#include "core/controller/base_controller.h"
#include "core/device/audio_type.h"
#include "engine/canvas.h"
#include "engine/image.h"
#include "engine/particles.h"

struct BoxType;
struct PackType;

// What rewards come out of in a RevealDialog.
class RevealContainer : public BaseController {
 public:
  // What happens when, in seconds after the tap that opens it.
  struct Opening {
    const AudioType* sound;
    float light, count, title;
    float drop;  // when it begins to make room for what comes out
    float y;     // and where it goes
  };
  virtual const Opening& GetOpening() const = 0;
  // Puts its own part into the sequence that begins with the tap.
  virtual void Open(Tween& opening) = 0;

  virtual void Breathe();  // while it is closed
  void BeStill();
  void Shake();  // something comes out

 protected:
  Child<Node> rtContent{this, "Content"};
};

// A bag of foil. Its strip is torn off: the part that is loose grows as the other shrinks, and is carried away.
class TornPack final : public RevealContainer {
 public:
  void SetPack(const PackType& type);

  const Opening& GetOpening() const override;
  void Open(Tween& opening) override;
  void PrepareUi() override;

 private:
  Child<Image> imgLight{this, "Content/Light"};
  Child<Image> imgBag{this, "Content/Bg/Bottom"}, imgStrip1{this, "Content/Bg/Top1"},
      imgStrip2{this, "Content/Bg/Top2"};
  Child<Image> imgTop1{this, "Content/Bg/Top1/Image"};
  Child<Node> trTop2{this, "Content/Bg/Top2"};
  Child<Image> imgTop2{this, "Content/Bg/Top2/Image"};
  Child<Image> imgBottom{this, "Content/Bg/Bottom/Image"};
  Child<Image> imgEdge{this, "Content/Bg/Edge"}, imgTop2Edge{this, "Content/Bg/Top2/Edge"};
};

// A box that springs open. A heavy one flies in, and takes some shaking.
class SprungBox final : public RevealContainer {
 public:
  void SetBox(const BoxType& type);

  bool isHeavy = false;

  const Opening& GetOpening() const override;
  void Open(Tween& opening) override;
  void Breathe() override;
  void PrepareUi() override;

 private:
  void SpringOpen();

  Child<Image> imgClosed{this, "Content/Bg/Closed"}, imgOpened{this, "Content/Bg/Opened"};
  Child<Particles> psDustFx{this, "DustFx"};
};
