/*
 * Fills three small parts of the main screen: the background by the hour, a live stream with its
 * link, and the number of players online. Each sets itself up when it is prepared. The last two
 * also listen to the data manager and go through the same Refresh again when it reports a change,
 * so nothing has to be passed along with the event.
 */
#include "features/main_screen/main_fragment_layouts.h"

#include "core/controller/ears.h"
#include "core/device/system_utils.h"
#include "core/tools/date_utils.h"
#include "core/tools/number_extension.h"
#include "core/tools/string_extension.h"
#include "engine/image.h"
#include "engine/platform.h"
#include "features/start/data_manager.h"
#include "model/known.h"
#include "model/match/records.h"

REGISTER(MainFragmentBgLayout, BaseController);
REGISTER(MainFragmentLiveStreamLayout, BaseLayout).Needs<GroupFader>();
REGISTER(MainFragmentOnlineCountLayout, BaseController);

// ---- The background

const char* MainFragmentBgLayout::GetBackgroundName(int hour) {
  // A bound belongs to the part that it opens: 5 is Morning, 9 is Day, 16 is Afternoon and 21 is
  // Night.
  if (hour < 5 || hour >= 21) return "Night";
  return hour < 9 ? "Morning" : hour < 16 ? "Day" : "Afternoon";
}

// Only the one that is seen is loaded: they are the largest pictures of the game.
void MainFragmentBgLayout::PrepareUi() {
  BaseController::PrepareUi();
  // Whole hours, folded into one day: 90000 seconds are 25 hours, which gives hour 1.
  int hour = int(Platform::GetLocalTime(DateUtils::GetEpochTimeSec()) / 3600 % 24);
  std::string wanted = GetBackgroundName(hour);
  for (const char* name : {"Morning", "Day", "Afternoon", "Night"}) {
    // The names must match those from GetBackgroundName, the child nodes and, in lower case, the
    // sprites, as in "background_night".
    auto& background = Find<Image>(name);
    background.GetNode().SetActive(name == wanted);
    if (name == wanted) background.SetSpriteName("background_" + ToLower(wanted));
  }
}

// ---- The stream

void MainFragmentLiveStreamLayout::Hear(Ears& on) {
  BaseLayout::Hear(on);
  on(DataManager::EVENT_LIVE_STREAM_UPDATED,
     [this] { Post({this, &MainFragmentLiveStreamLayout::Refresh}); });
}

void MainFragmentLiveStreamLayout::SetListeners() {
  BaseLayout::SetListeners();
  SetOnClickAction([] {
    if (const auto& stream = known.liveStream) SystemUtils::OpenURL(stream->url);
  });
}

void MainFragmentLiveStreamLayout::PrepareUi() {
  BaseLayout::PrepareUi();
  Refresh();
}

void MainFragmentLiveStreamLayout::Refresh() {
  const Ref<LiveStream>& stream = known.liveStream;
  // A stream without an address counts as none, as a tap would have nothing to open.
  bool isOnAir = stream && !stream->url.empty();
  // The node stays active and is only made transparent and deaf to touches.
  cgThis->alpha = isOnAir ? 1 : 0;
  cgThis->blocksTouches = cgThis->isInteractable = isOnAir;
  if (isOnAir) textView->SetText(stream->name);
  if (Node* sign = FindInParent<Node>("Sign")) sign->SetActive(!isOnAir);
}

// ---- The players

void MainFragmentOnlineCountLayout::Hear(Ears& on) {
  on(DataManager::EVENT_ONLINE_COUNT_UPDATED, &MainFragmentOnlineCountLayout::Refresh);
}

void MainFragmentOnlineCountLayout::PrepareUi() {
  BaseController::PrepareUi();
  Refresh();
}

void MainFragmentOnlineCountLayout::Refresh() {
  textView->SetText(ToStringFormatted(known.onlinePlayerCount));
}
