#include <gtest/gtest.h>

#include "engine/canvas.h"
#include "engine/image.h"
#include "engine/loop.h"
#include "engine/node.h"
#include "engine/rectangle.h"
#include "engine/screen.h"

namespace {

const Color RED{1, 0, 0}, GREEN{0, 1, 0}, BLUE{0, 0, 1}, WHITE{1, 1, 1}, BLACK{0, 0, 0};

// A picture of 256 x 144 pixels, so that a pixel is ten canvas units.
struct DrawingTest : testing::Test {
  DrawingTest() {
    Screen::Open("test", 256, 144);
    canvas = &Node::Create("Canvas");
    canvas->AddComponent<Canvas>();
  }
  ~DrawingTest() override {
    Loop::Shutdown();
    Screen::Close();
  }

  // Places are in pixels from the picture's centre.
  Node& Add(Node& parent, Rect place) {
    Node& node = Node::Create("node", &parent);
    Rectangle& rectangle = node.AddComponent<Rectangle>();
    rectangle.SetAnchoredPosition(place.Center() * 10);
    rectangle.SetSize(place.Size() * 10);
    return node;
  }
  Image& AddImage(Node& parent, Rect place, const Color& color = WHITE) {
    Image& image = Add(parent, place).AddComponent<Image>();
    image.SetColor(color);
    return image;
  }

  void Draw() { picture = Screen::GetPicture(); }
  void Expect(int x, int y, const Color& color, const char* what = "") {
    const uint8_t* pixel = picture.At(x + 128, 71 - y);
    const float wanted[] = {color.r, color.g, color.b};
    for (int i = 0; i < 3; i++)
      EXPECT_NEAR(pixel[i], wanted[i] * 255, 3) << "rgb"[i] << " at " << x << ", " << y << " " << what;
  }

  Node* canvas;
  Picture picture;
};

// A sprite of one colour a pixel, given as rows of letters from the top.
SpritePtr MakeSprite(const std::vector<std::string>& rows, Rect border = {}) {
  auto sprite = std::make_shared<Sprite>();
  std::vector<uint8_t> pixels;
  for (const std::string& row : rows) {
    for (char letter : row) {
      auto byte = [&](const char* letters) {
        return uint8_t(std::string(letters).find(letter) != std::string::npos ? 255 : 0);
      };
      pixels.insert(pixels.end(), {byte("RWM"), byte("GW"), byte("BWM"), byte("RGBWMK")});
    }
  }
  int width = int(rows[0].size()), height = int(rows.size());
  sprite->texture = std::make_shared<Texture>(width, height, std::move(pixels));
  sprite->place = {0, 0, float(width), float(height)};
  sprite->border = border;
  return sprite;
}

TEST_F(DrawingTest, SpritesStandUprightWhereTheirRectangleIs) {
  Image& image = AddImage(*canvas, {-40, -20, 40, 40});
  image.SetSprite(MakeSprite({"RG", "BW"}));
  Draw();
  Expect(-38, 18, RED);
  Expect(-2, 18, GREEN);
  Expect(-38, -18, BLUE);
  Expect(-2, -18, WHITE);
  Expect(2, 0, BLACK);
}

}  // namespace
