#include <GLES3/gl3.h>
#include <SDL.h>
#include <gtest/gtest.h>

#include <unistd.h>

#include <chrono>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <functional>
#include <thread>

#include "engine/assets.h"
#include "engine/camera.h"
#include "engine/canvas.h"
#include "engine/clock.h"
#include "engine/image.h"
#include "engine/label.h"
#include "engine/line.h"
#include "engine/log.h"
#include "engine/loop.h"
#include "engine/mask.h"
#include "engine/node.h"
#include "engine/painter.h"
#include "engine/particles.h"
#include "engine/rectangle.h"
#include "engine/screen.h"
#include "engine/scroll_view.h"
#include "engine/shape_graphic.h"
#include "engine/shine.h"
#include "engine/stage.h"
#include "engine/texture.h"
#include "engine/window_events.h"
#include "engine/world_canvas.h"
#include "engine/world_sprite.h"
#include "tests/support/temporary_folder.h"

namespace {

const Color RED{1, 0, 0}, GREEN{0, 1, 0}, BLUE{0, 0, 1}, WHITE{1, 1, 1}, BLACK{0, 0, 0};

// Pictures of 256 x 144 pixels. Lengths are pixels, places are counted from the middle, y up: on the page and
// in the world.
struct DrawingTest : testing::Test {
  static void SetUpTestSuite() { Screen::Open("test", 256, 144); }
  static void TearDownTestSuite() { Screen::Close(); }
  DrawingTest() : page(Node::Create("Page", &Node::Create("Canvas"))) {
    page.GetParent()->AddComponent<Canvas>();
    page.AddComponent<Rectangle>();
    page.SetScale(1 / Canvas::GetScaleFactor());
  }
  ~DrawingTest() override { Loop::Shutdown(); }

  template <class T>
  T& Add(Node& parent, const Rect& place) {
    Node& node = Node::Create("node", &parent);
    Rectangle& rectangle = node.AddComponent<Rectangle>();
    rectangle.SetAnchoredPosition(place.Center());
    rectangle.SetSize(place.Size());
    return node.EnsureComponent<T>();
  }
  Image& AddImage(Node& parent, const Rect& place, const Color& color) {
    Image& image = Add<Image>(parent, place);
    image.SetColor(color);
    return image;
  }
  WorldSprite& AddWorldSprite(const Rect& place, const Color& color) {
    Node& node = Node::Create("sprite");
    node.SetPosition(place.Center());
    auto& sprite = node.AddComponent<WorldSprite>();
    sprite.SetSprite(MakeSprite({"W"}));
    sprite.SetSize(place.Size());
    sprite.SetColor(color);
    return sprite;
  }

  // One pixel a letter: R, G, B, White, Magenta, blacK; anything else is clear.
  static SpritePtr MakeSprite(const std::vector<std::string>& rows, const Rect& border = {}) {
    auto sprite = std::make_shared<Sprite>();
    std::vector<uint8_t> pixels;
    for (const std::string& row : rows) {
      for (char letter : row) {
        for (const char* lit : {"RWM", "GW", "BWM", "RGBWMK"})
          pixels.push_back(std::strchr(lit, letter) ? 255 : 0);
      }
    }
    sprite->place = {0, 0, float(rows[0].size()), float(rows.size())};
    sprite->texture = std::make_shared<Texture>(int(rows[0].size()), int(rows.size()), std::move(pixels));
    sprite->border = border;
    return sprite;
  }

  void Draw() { picture = Screen::GetPicture(); }
  void Expect(int x, int y, const Color& color, const std::string& what = "") {
    const uint8_t* pixel = picture.At(x + 128, 71 - y);
    const float wanted[] = {color.r, color.g, color.b};
    for (int i = 0; i < 3; i++) {
      EXPECT_NEAR(pixel[i], wanted[i] * 255, 4) << "RGB"[i] << " at " << x << ", " << y << ' ' << what;
    }
  }

  Node& page;
  Picture picture;
};

TEST_F(DrawingTest, ImagesFillTheirRectangleInEachWay) {
  const std::vector<std::string> frame{"RRRR", "RGWR", "RWGR", "BBBB"};
  auto sprite = [](const std::vector<std::string>& rows, SpriteType type = SpriteType::SIMPLE) {
    return [=](Image& image) { image.SetSprite(MakeSprite(rows, {1, 1, 1, 1})), image.SetType(type); };
  };
  auto aspect = [&](ImageAspect aspect) {
    return [=](Image& image) { image.SetSprite(MakeSprite({"R"})), image.SetAspect(aspect); };
  };
  auto fill = [](ImageFill fill, float amount) {
    return [=](Image& image) { image.SetFill(fill), image.SetFillAmount(amount); };
  };
  struct Case {
    const char* name;
    std::function<void(Image&)> set;
    std::vector<std::tuple<int, int, Color>> pixels;
  } cases[] = {
      {"simple",
       sprite({"RG", "BW"}),
       {{-38, 18, RED}, {38, 18, GREEN}, {-38, -18, BLUE}, {38, -18, WHITE}, {42, 0, BLACK}}},
      {"sliced",
       sprite(frame, SpriteType::SLICED),
       {{-40, 5, RED}, {0, 19, RED}, {0, -20, BLUE}, {-20, 9, GREEN}, {19, 9, WHITE}}},
      {"tiled",
       sprite({"RRRR", "RGGR", "RKKR", "BBBB"}, SpriteType::TILED),
       {{-40, 5, RED}, {0, 19, RED}, {0, -20, BLUE}}},
      {"cover", aspect(ImageAspect::COVER), {{0, 38, RED}, {38, -38, RED}}},
      {"fit", aspect(ImageAspect::FIT), {{18, 0, RED}, {22, 0, BLACK}}},
      {"from the left", fill(ImageFill::LEFT, 0.5f), {{-2, 0, WHITE}, {2, 0, BLACK}}},
      {"from the top", fill(ImageFill::TOP, 0.25f), {{0, 12, WHITE}, {0, 8, BLACK}}},
      {"clockwise",
       fill(ImageFill::CLOCKWISE, 0.33f),
       {{20, 10, WHITE}, {20, -5, WHITE}, {-20, 10, BLACK}, {-20, -10, BLACK}}},
      {"counter-clockwise",
       fill(ImageFill::COUNTER_CLOCKWISE, 0.8f),
       {{-20, 10, WHITE}, {20, -10, WHITE}, {5, 15, BLACK}}},
  };
  for (const Case& c : cases) {
    Image& image = AddImage(page, {-40, -20, 80, 40}, WHITE);
    c.set(image);
    Draw();
    for (const auto& [x, y, color] : c.pixels) Expect(x, y, color, c.name);
    image.GetNode().SetActive(false);
  }
}

TEST_F(DrawingTest, EffectsChangeColoursOnTheirWay) {
  struct Case {
    const char* name;
    const char* sprite;
    Color tint;
    Effect effect;
    Color expected;  // over a ground of {0, 0, 0.4}
  } cases[] = {
      {"tint", "W", {1, 0.5f, 0}, {}, {1, 0.5f, 0}},
      {"half clear", "R", {1, 1, 1, 0.5f}, {}, {0.5f, 0, 0.2f}},
      {"grey", "G", WHITE, {.grey = 1}, {0.587f, 0.587f, 0.587f}},
      {"half grey, tinted", "W", GREEN, {.grey = 0.5f}, {0.294f, 0.794f, 0.294f}},
      {"flash", "R", WHITE, {.flash = 0.5f}, {1, 0.5f, 0.5f}},
      {"additive", "R", {0.5f, 1, 1}, {.isAdditive = true}, {0.5f, 0, 0.4f}},
      {"key", "M", WHITE, {.key = {0, 0.5f, 0}}, {0, 0.5f, 0}},
      {"key, on another colour", "W", WHITE, {.key = {0, 0.5f, 0}}, WHITE},
  };
  AddImage(page, {-100, -50, 200, 100}, {0, 0, 0.4f});
  Image& image = AddImage(page, {-10, -10, 20, 20}, WHITE);
  for (const Case& c : cases) {
    image.SetSprite(MakeSprite({c.sprite}));
    image.SetColor(c.tint);
    image.GetEffect() = c.effect;
    Draw();
    Expect(0, 0, c.expected, c.name);
  }
}

TEST_F(DrawingTest, FadersAndCanvasesHoldForAllBelow) {
  Image& image = AddImage(page, {-20, -20, 40, 40}, RED);
  Node& child = AddImage(image.GetNode(), {0, 0, 10, 10}, GREEN).GetNode();
  auto& fader = image.GetNode().AddComponent<GroupFader>();
  auto& canvas = child.AddComponent<Canvas>();
  AddImage(page, {-20, -20, 40, 40}, BLUE).SetAlpha(0.5f);
  Draw();
  Expect(5, 5, {0, 0.5f, 0.5f}, "a canvas within a canvas is a part of it");
  canvas.SetOverridingSorting(true);
  canvas.SetSortingOrder(1);
  fader.alpha = 0.5f;
  Draw();
  Expect(-5, -5, {0.25f, 0, 0.5f});
  Expect(5, 5, {0.125f, 0.5f, 0.25f}, "in front, as pale as what it belongs to");
  canvas.SetEnabled(false);
  Draw();
  Expect(5, 5, {0.25f, 0, 0.5f}, "hidden");
}

TEST_F(DrawingTest, MasksAndClipsWithinEachOther) {
  // A ring that shows its middle row only: outside of a small box, inside a large one, clipped twice.
  auto mask = [&](Node& parent, const Rect& place, bool isInverted) -> Node& {
    Node& node = AddImage(parent, place, WHITE).GetNode();
    node.AddComponent<ShapeMask>().isInverted = isInverted;
    return node;
  };
  for (int round = 0; round < 6; round++) {  // more masks than the stencil has bits
    Node& group = Add<Rectangle>(page, {-60.f + 20 * float(round), -10, 18, 20}).GetNode();
    Node& large = mask(group, {-8, -8, 16, 16}, false);
    Node& small = mask(large, {-4, -8, 8, 16}, true);
    Node& wide = Add<RectangleMask>(small, {-50, -5, 100, 10}).GetNode();
    Node& high = Add<RectangleMask>(wide, {-50, -20, 100, 23}).GetNode();  // cuts off what is above 3
    AddImage(high, {-50, -50, 100, 100}, RED);
  }
  Draw();
  for (int round = 0; round < 6; round++) {
    int middle = -51 + 20 * round;
    Expect(middle - 6, 0, RED);
    Expect(middle + 6, -4, RED);
    Expect(middle, 0, BLACK, "outside the small mask");
    Expect(middle - 9, 0, BLACK, "inside the large mask");
    Expect(middle + 6, 4, BLACK, "the inner clip");
    Expect(middle + 6, -7, BLACK, "the outer clip");
  }
}

TEST_F(DrawingTest, AListFadesOnlyWhereItGoesOn) {
  auto& list = Add<ScrollView>(page, {-50, -50, 100, 100});
  list.fade = 40;
  list.GetContent().GetRectangle()->SetSize({100, 400});
  Node& cut = Add<RectangleMask>(list.GetContent(), {-50, -200, 100, 400}).GetNode();  // fades with the list
  AddImage(cut, {-50, -200, 100, 400}, RED);
  const Color half{0.5f, 0, 0};
  auto look = [&](const Color& above, const Color& below, const char* what) {
    Loop::Frame(0.1f);
    Draw();
    Expect(0, 30, above, what);
    Expect(0, 0, RED, what);
    Expect(0, -30, below, what);
  };
  look(RED, half, "the start");
  list.SetScrollPosition(100);
  look(half, half, "between");
  list.SetScrollPosition(300);
  look(half, RED, "the end");
}

TEST_F(DrawingTest, ShineLightsTheShapeOnce) {
  Image& image = AddImage(page, {-50, -20, 100, 40}, WHITE);
  image.SetSprite(MakeSprite({"K."}));  // black, and nothing
  auto& shine = image.GetNode().AddComponent<Shine>();
  shine.duration = 1;
  shine.brightness = 1;
  Loop::Frame(0);
  shine.PlayOnce();
  int brightest = 0;
  for (int i = 0; i < 12; i++) {
    Loop::Frame(0.1f);
    Draw();
    brightest = std::max<int>(brightest, *picture.At(128 - 30, 71));
    Expect(40, 0, BLACK, "nothing there to shine");
  }
  EXPECT_GT(brightest, 180);
  Expect(-30, 0, BLACK, "over");
  EXPECT_FALSE(shine.IsPlaying());
}

TEST_F(DrawingTest, ShapesAreRoundAndSmooth) {
  auto& box = Add<BoxGraphic>(page, {-50, -20, 40, 40});
  box.SetColor(RED);
  box.SetRadius(10);
  box.SetOutline(4);
  box.SetOutlineColor(GREEN);
  auto& circle = Add<CircleGraphic>(page, {10, -20, 80, 40});
  Draw();
  Expect(-30, 0, RED);
  Expect(-48, 0, GREEN);
  Expect(-49, 18, BLACK, "beyond the round corner");
  Expect(50, 0, WHITE);
  Expect(25, 0, BLACK, "a circle is as wide as the shorter side");
  EXPECT_TRUE(circle.IsHit({0, 19}));
  EXPECT_FALSE(circle.IsHit({15, 15}));
  int between = 0;
  for (int x = 0; x < 256; x++) between += picture.At(x, 71 - 15)[2] > 20 && picture.At(x, 71 - 15)[2] < 235;
  EXPECT_GE(between, 2) << "no soft edge";
}

struct SpritesTest : DrawingTest {
  SpritesTest() {
    std::filesystem::create_directories(folder / "atlases");
    Assets::SetFolder(folder);
  }
  ~SpritesTest() override { Assets::SetFolder(before); }
  const TemporaryFolder temporary;
  const std::filesystem::path folder = temporary.GetPath();
  std::string before = Assets::GetFolder();
};

TEST_F(SpritesTest, AnAtlasNamesPartsOfItsPages) {
  MakeSprite({"KKKKKKKK", "KKRR..KK", "KKRR..KK", "KKKKKKKK"})
      ->texture->GetPicture()
      .SavePng(folder / "atlases/page.png");
  auto write = [&](const std::string& lines) {
    std::ofstream(folder / "atlases/Some.txt") << "page page.png 8 4\n" << lines;
  };
  write("sprite flag 0 2 1 4 2 1 0 1 0\n");
  std::shared_ptr<Atlas> atlas = Atlas::Load("Some");
  SpritePtr flag = atlas->Get("flag");
  ASSERT_TRUE(flag);
  EXPECT_EQ(flag->border, (Rect{1, 0, 1, 0}));
  EXPECT_EQ(atlas->Get("other"), nullptr);

  Image& image = AddImage(page, {-40, -20, 80, 40}, WHITE);
  image.SetSprite(flag);
  image.SetHitAlpha(0.1f);
  for (int frame = 0; frame < 2; frame++) {
    Draw();
    Expect(-30, 0, RED);
    Expect(30, 0, BLACK);
    EXPECT_TRUE(image.IsHit({-30, 0}));
    EXPECT_FALSE(image.IsHit({30, 0}));
  }

  atlas.reset();
  for (const char* faulty :
       {"sprite flag 1 0 0 4 2 0 0 0 0\n", "sprite flag 0 0\n", "sprite flag 0 6 0 4 2 0 0 0 0\n"}) {
    write(faulty);
    EXPECT_THROW(Atlas::Load("Some"), std::runtime_error) << faulty;
  }
}

// The window's own road: what is drawn only when it has to be.
TEST_F(SpritesTest, APictureOfTheAssetServerTakesTheShippedOnesPlace) {
  std::filesystem::create_directories(folder / "sprites");
  for (int side : {2, 4}) {
    Picture{side, side, std::vector<uint8_t>(size_t(side) * side * 4, 255)}.SavePng(
        folder / ("sprites/hat_" + std::to_string(side) + ".png"));
  }
  EXPECT_EQ(FindSprite("hat_2")->place.width, 2);
  Assets::SetReplacements({{"sprites/hat_2.png", folder / "sprites/hat_4.png"}});
  EXPECT_EQ(FindSprite("hat_2")->place.width, 4);
}

TEST_F(SpritesTest, PicturesAreReadWhenTheyAreSeenAndGiveWayWhenTheGameIsLeft) {
  const int side = 3000;  // 36 MB: more than a game may hold that nobody looks at
  std::filesystem::create_directories(folder / "sprites");
  Picture{side, side, std::vector<uint8_t>(size_t(side) * side * 4, 255)}.SavePng(folder /
                                                                                  "sprites/large.png");
  Image& image = AddImage(page, {-20, -20, 40, 40}, GREEN);
  image.SetSprite(LoadPicture("large"));
  EXPECT_LT(Screen::GetTextureSize(), 1 << 20) << "read before anybody has seen it";

  auto show = [&](size_t expected) {
    for (int frame = 0; frame < 1000 && Screen::GetTextureSize() < expected; frame++) {
      Screen::Draw();
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    EXPECT_GE(Screen::GetTextureSize(), expected);
  };
  show(36 << 20);
  Screen::SetCovered(true);
  EXPECT_LT(Screen::GetTextureSize(), 1 << 20);
  Screen::SetCovered(false);
  show(36 << 20);
  Draw();
  Expect(0, 0, GREEN);
}

// As Android does while somebody is away: nothing that was on the graphics processor is there any more.
void TakeContextAway(const std::function<void()>& prepare = [] {}) {
  SDL_GL_CreateContext(SDL_GL_GetCurrentWindow());
  prepare();
  SDL_Event event{};
  event.type = SDL_RENDER_DEVICE_RESET;
  SDL_PushEvent(&event);
  WindowEvents::Poll();
}

TEST_F(SpritesTest, EverythingComesBackInANewContext) {
  std::filesystem::create_directories(folder / "sprites");
  MakeSprite({"RG", "BW"})->texture->GetPicture().SavePng(folder / "sprites/file.png");
  AddImage(page, {-100, -50, 90, 100}, WHITE).SetSprite(LoadPicture("file"));
  AddImage(page, {10, -50, 90, 50}, WHITE).SetSprite(MakeSprite({"MG", "KW"}));
  Assets::SetFolder(before);
  Label& label = Add<Label>(page, {0, 0, 120, 60});
  label.SetText("Lena");
  Screen::SetDrawnSize(64, 36);
  Draw();
  const Picture seen = picture;
  TakeContextAway();
  Draw();
  EXPECT_EQ(picture.pixels, seen.pixels);
  Screen::SetDrawnSize(0, 0);
  Draw();
  EXPECT_NE(picture.pixels, seen.pixels);
}

TEST_F(DrawingTest, TheScreenIsWhatIsBoundAtFirst) {
  unsigned screen = 0, colors[2] = {};
  TakeContextAway([&] {  // an iPhone's window is a framebuffer like any other
    glGenFramebuffers(1, &screen);
    glGenRenderbuffers(2, colors);
    glBindFramebuffer(GL_FRAMEBUFFER, screen);
    glBindRenderbuffer(GL_RENDERBUFFER, colors[1]);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, 256, 144);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, colors[1]);
    glBindRenderbuffer(GL_RENDERBUFFER, colors[0]);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, 256, 144);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, colors[0]);
  });
  Image& image = AddImage(page, {-20, -20, 40, 40}, WHITE);
  const auto expect = [&](const Color& color, int drawnWidth, int drawnHeight) {
    Screen::SetDrawnSize(drawnWidth, drawnHeight);
    image.SetColor(color);
    Draw();
    Expect(0, 0, color);
    int buffers[2] = {};
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &buffers[0]);
    glGetIntegerv(GL_RENDERBUFFER_BINDING, &buffers[1]);
    EXPECT_EQ(unsigned(buffers[0]), screen);
    EXPECT_EQ(unsigned(buffers[1]), colors[0]) << "it is what the phone shows";
  };
  expect(RED, 0, 0);
  expect(GREEN, 128, 72);
  expect(BLUE, 64, 36);
  expect(WHITE, 0, 0);
  TakeContextAway();
}

TEST_F(DrawingTest, AFrameThatLooksTheSameIsKnown) {
  Image& image = AddImage(page, {-20, -20, 40, 40}, WHITE);
  image.SetSprite(MakeSprite({"RG"}));
  Painter first, second;
  auto isSame = [&] {
    Stage::Paint(second, {256, 144});
    return second.ShowsTheSameAs(first);
  };
  Stage::Paint(first, {256, 144});
  EXPECT_TRUE(isSame());
  image.SetColor(RED);
  EXPECT_FALSE(isSame());
  image.SetColor(WHITE);
  EXPECT_TRUE(isSame());
  image.SetSprite(MakeSprite({"RG"}));
  EXPECT_FALSE(isSame()) << "another picture";
}

// ---- The world

struct WorldTest : DrawingTest {
  WorldTest() : camera(Node::Create("Camera").AddComponent<Camera>()) { camera.SetSize(72); }
  ~WorldTest() override { WorldGraphic::SetLayers({}); }
  Camera& camera;
};

TEST_F(WorldTest, TheNearestIsInFront) {
  const Rect place{-10, -10, 20, 20};
  struct Case {
    const char* name;
    std::function<void(WorldSprite&)> raise;  // the red one, over the younger green one
  } cases[] = {
      {"depth", [](WorldSprite& s) { s.GetNode().SetPosition({0, 0, -1}); }},
      {"order", [](WorldSprite& s) { s.SetOrder(1), s.GetNode().SetPosition({0, 0, 5}); }},
      {"layer", [](WorldSprite& s) { s.SetLayer("Players"), s.SetOrder(-1); }},
  };
  WorldGraphic::SetLayers({"Ground", "Players"});
  for (const Case& c : cases) {
    WorldSprite &red = AddWorldSprite(place, RED), &green = AddWorldSprite(place, GREEN);
    Draw();
    Expect(0, 0, GREEN, c.name);
    c.raise(red);
    Draw();
    Expect(0, 0, RED, c.name);
    red.GetNode().Destroy();
    green.GetNode().Destroy();
    Loop::Frame(0);
  }
}

TEST_F(WorldTest, TheCameraMapsBothWays) {
  Screen::SetSize(256, 144);
  camera.SetSize(36);
  camera.GetNode().SetPosition({100, 50});
  EXPECT_FLOAT_EQ(camera.GetAspect(), 16 / 9.f);
  Vec2 pixel = camera.WorldToScreen({110, 45});
  EXPECT_NEAR(pixel.x, 128 + 20, 0.01f);
  EXPECT_NEAR(pixel.y, 72 - 10, 0.01f);
  EXPECT_NEAR(camera.ScreenToWorld(pixel).x, 110, 0.01f);
  AddWorldSprite({105, 40, 10, 10}, RED);
  Draw();
  Expect(20, -10, RED);
}

TEST_F(WorldTest, MasksHoldForThoseWhoAsk) {
  AddWorldSprite({-50, -10, 100, 20}, RED).SetMaskUse(MaskUse::INSIDE);
  AddWorldSprite({-50, 20, 100, 20}, GREEN).SetMaskUse(MaskUse::OUTSIDE);
  AddWorldSprite({-50, -40, 100, 20}, BLUE);
  Node& node = Node::Create("mask");
  node.AddComponent<WorldMask>().SetSprite(MakeSprite({"W"}));
  node.GetComponent<WorldMask>()->SetSize({20, 144});
  Draw();
  Expect(0, 0, RED);
  Expect(20, 0, BLACK);
  Expect(0, 30, BLACK);
  Expect(20, 30, GREEN);
  Expect(0, -30, BLUE);
  Expect(20, -30, BLUE);
}

TEST_F(WorldTest, TrailsFollowAndFade) {
  Node& node = Node::Create("runner");
  auto& trail = node.AddComponent<Trail>();
  trail.SetWidth(10);
  trail.SetEndWidth(10);
  trail.SetEndColor(WHITE);
  trail.SetLife(0.5f);
  for (int i = 0; i < 10; i++) {
    node.SetPosition({float(i) * 5, 0});
    Loop::Frame(0.04f);
  }
  Draw();
  Expect(20, 0, WHITE);
  Expect(20, 8, BLACK);
  for (int i = 0; i < 10; i++) Loop::Frame(0.1f);
  Draw();
  Expect(20, 0, BLACK);
}

TEST_F(WorldTest, CanvasesOfTheWorldSortWithIt) {
  AddWorldSprite({-50, -50, 100, 100}, RED);
  Node& node = Node::Create("label");
  node.SetPosition({30, 0, -1});
  node.AddComponent<WorldCanvas>();
  Image& image = AddImage(node, {-10, -10, 20, 20}, GREEN);
  Draw();
  Expect(30, 0, GREEN);
  node.SetPosition({30, 0, 1});
  Draw();
  Expect(30, 0, RED);
  EXPECT_EQ(image.GetColor(), GREEN);
}

// ---- Particles

TEST_F(DrawingTest, ParticlesFlyTheSameWayAtAnyFrameRate) {
  auto shoot = [&](float frame) {
    auto& particles = Add<Particles>(page, {0, 0, 1, 1});
    particles.SetSeed(7);
    particles.rate = 50;
    particles.burst = 10;
    particles.life = {2, 3};
    particles.speed = {10, 60};
    particles.gravity = {0, -100};
    particles.drag = 1;
    particles.size = {4, 8};
    particles.spin = {-90, 90};
    particles.Restart();
    for (float time = 0; time < 0.99f; time += frame) Loop::Frame(frame);
    particles.simulationSpeed = 0;
    Draw();
    EXPECT_NEAR(particles.GetCount(), 60, 1);
    particles.GetNode().SetActive(false);
    return picture;
  };
  Picture often = shoot(1 / 64.f), seldom = shoot(1 / 8.f);
  long difference = 0, light = 0;
  for (size_t i = 0; i < often.pixels.size(); i++) {
    difference += std::abs(often.pixels[i] - seldom.pixels[i]);
    light += often.pixels[i] * (i % 4 != 3);
  }
  EXPECT_GT(light, 10000);
  EXPECT_LT(double(difference), 0.02 * double(light));
}

TEST_F(DrawingTest, ParticlesReachTheirTargetAndSaySo) {
  auto& particles = Add<Particles>(page, {-50, 0, 1, 1});
  particles.playsAtStart = false;
  particles.rate = 0;
  particles.burst = 5;
  particles.life = {1.3f, 1.3f};
  particles.size = {10, 10};
  particles.endColor = WHITE;
  particles.duration = 0.5f;
  int started = 0, arrived = 0;
  Node& target = Add<Rectangle>(page, {50, 20, 0, 0}).GetNode();
  particles.SetFlight({target, [&] { started++; }, [&] { arrived++; }});
  Loop::Frame(0.1f);
  EXPECT_EQ(started, 0);
  particles.Play();
  EXPECT_EQ(started, 1);
  for (int i = 0; i < 12; i++) Loop::Frame(0.1f);
  EXPECT_EQ(arrived, 0);
  Loop::Frame(0.09f);
  Draw();
  Expect(50, 20, WHITE);
  Loop::Frame(0.1f);
  EXPECT_EQ(arrived, 5);
  EXPECT_FALSE(particles.IsPlaying());
}

// ---- The whole

TEST_F(DrawingTest, AListNeedsFewBatches) {
  SpritePtr ground = MakeSprite({"R"}), letters = MakeSprite({"G"}), icon = MakeSprite({"B"});
  auto fill = [&](Node& list) {
    for (int row = 0; row < 12; row++) {
      Image& image = AddImage(list, {-90, 50 - 12 * float(row), 180, 11}, WHITE);
      image.SetSprite(ground);
      for (int i = 0; i < 5; i++)
        AddImage(image.GetNode(), {-60 + 10 * float(i), -4, 9, 8}, WHITE).SetSprite(letters);
      AddImage(image.GetNode(), {60, -4, 8, 8}, WHITE).SetSprite(icon);
      AddImage(image.GetNode(), {70, -4, 8, 8}, WHITE).SetAdditive(true);
    }
  };
  Node& list = Add<RectangleMask>(page, {-100, -60, 200, 120}).GetNode();  // cuts the last two rows off
  fill(list);
  Painter painter;
  Stage::Paint(painter, {256, 144});
  EXPECT_LE(painter.GetBatches().size(), 6u);
  Draw();
  Expect(-55, 55, GREEN);
  Expect(64, -53, BLUE);
  Expect(0, 55, RED);
  Expect(0, -62, BLACK);
}

struct Faulty : Graphic {
  void Draw(Painter&) override { throw std::runtime_error("no picture"); }
};

TEST_F(DrawingTest, AnExceptionCostsOnlyItsOwnPicture) {
  Node& node = Add<Faulty>(page, {0, 0, 10, 10}).GetNode();
  node.AddComponent<ShapeMask>().isInverted = true;
  AddImage(node, {0, 0, 10, 10}, GREEN);
  AddImage(page, {20, 0, 10, 10}, RED);
  Log::SetPrinted(false);
  Draw();
  Log::SetPrinted(true);
  Expect(5, 5, GREEN);
  Expect(25, 5, RED);
}

TEST_F(DrawingTest, TexturesTakeChanges) {
  Image& image = AddImage(page, {-20, -20, 40, 40}, WHITE);
  image.SetSprite(MakeSprite({"RR", "RR"}));
  Draw();
  Expect(10, 10, RED);
  const uint8_t green[] = {0, 255, 0, 255};
  image.GetSprite()->texture->Update(1, 0, 1, 1, green);
  Draw();
  Expect(18, 18, GREEN);
  Expect(-18, 18, RED);
  Expect(18, -18, RED);
}

}  // namespace
