#include "engine/font.h"

#include <unicode/uchar.h>

#include <map>
#include <memory>
#include <sstream>

#include "engine/assets.h"

namespace {

const Typeface* GetEmoji() {
  static const Typeface* face = Typeface::Open("fonts/NotoColorEmoji.ttf");
  return face;
}

}  // namespace

const Font& Font::Get(const std::string& name) {
  static std::map<std::string, std::unique_ptr<Font>, std::less<>> sFonts;
  std::unique_ptr<Font>& font = sFonts[name];
  if (!font) {
    if (name == "heading") {
      // The second is as heavy as the first, which has Latin letters only.
      font.reset(new Font("LilitaOne-Regular.ttf", "Rubik-Black.ttf"));
    } else {
      font.reset(new Font(name == "body" ? "Rubik-Bold.ttf" : name, "Rubik-Bold.ttf"));
    }
  }
  return *font;
}

Font::Font(const std::string& own, const std::string& second) : mOwn(Typeface::Open("fonts/" + own)) {
  auto add = [this](const Typeface* face) {
    if (face) mFaces.push_back(face);
  };
  add(mOwn);
  add(Typeface::Open("fonts/" + second));
  add(GetEmoji());  // before the others: they have hearts and stars too, but colourless ones
  if (!Assets::Exists("fonts/others.txt")) return;
  std::istringstream others(Assets::Read("fonts/others.txt"));
  for (std::string name; others >> name;) add(Typeface::Open("fonts/" + name));
}

bool Font::HasGlyph(char32_t character) const { return mOwn && mOwn->GetGlyph(character) != 0; }

bool Font::HasEmoji(char32_t character) {
  const char32_t FIRST = 0x203C;  // below it are digits, (c) and the like, which count as emoji in some texts
  return character >= FIRST && u_hasBinaryProperty(UChar32(character), UCHAR_EMOJI) && GetEmoji() &&
         GetEmoji()->GetGlyph(character) != 0;
}

const Typeface* Font::Choose(char32_t character, bool asEmoji) const {
  if (asEmoji && GetEmoji()) return GetEmoji();
  auto [choice, isNew] = mChoices.try_emplace(character, nullptr);
  if (isNew) {
    for (const Typeface* face : mFaces) {
      // The emoji font has plain digits and spaces of its own, far too wide.
      bool isUsable = !face->HasColors() || HasEmoji(character);
      if (isUsable && face->GetGlyph(character)) {
        choice->second = face;
        break;
      }
    }
    if (!choice->second && !mFaces.empty()) choice->second = mFaces[0];  // with its sign for what is missing
  }
  return choice->second;
}
