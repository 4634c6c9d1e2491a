/*
 * Plays sounds by name through function pointers that can be exchanged, and keeps each loaded clip
 * for later calls.
 */
#include "match/match_sounds.h"

#include <map>
#include <string>

#include "core/base_controller.h"
#include "engine/assets.h"
#include "engine/sound.h"
#include "model/settings_records.h"

void (*MatchSounds::sPlay)(const char*) = [](const char* name) {
  static std::map<std::string, std::shared_ptr<SoundClip>> clips;
  auto [clip, isNew] = clips.try_emplace(name);
  const std::string file = "sounds/" + std::string(name);
  // Files are looked for once per name. A missing one leaves a null entry, which stays silent
  // without another search.
  if (isNew && (Assets::Exists(file + ".ogg") || Assets::Exists(file + ".wav"))) {
    clip->second = SoundClip::Load(name);
  }
  if (clip->second) clip->second->Play(BaseController::GetAppSettings()->soundEffectsVolume / 100);
};
void (*MatchSounds::sStop)(const char*) = [](const char*) {};
