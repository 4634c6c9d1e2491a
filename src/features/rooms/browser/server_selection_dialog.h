#pragma once

#include "engine/image.h"
#include "ui/base_dialog.h"
#include "ui/widgets/text_view.h"

class BaseActivity;
struct Zone;
enum class RoomType : int;

// A place where game servers stand, and how long the way there takes: measured every three seconds.
class ServerSelectionListItemLayout final : public BaseController {
 public:
  // Shown pings, in ms, below which they are called that, and their colours.
  static constexpr int LOW_PING_MAX_VALUE = 30, MEDIUM_PING_MAX_VALUE = 60, HIGH_PING_MAX_VALUE = 100;
  static constexpr const char *LOW_PING_COLOR = "#50D500", *MEDIUM_PING_COLOR = "#FFDC2F",
                              *HIGH_PING_COLOR = "#FF8700", *VERY_HIGH_PING_COLOR = "#FD4545";

  static ServerSelectionListItemLayout& Create(Node& parent, const Ref<Zone>& zone);
  void SetListener(std::function<void(const Ref<Zone>&)> listener) { mListener = std::move(listener); }

  void SetListeners() override;
  void PrepareUi() override;

 private:
  void SendPing();
  void ShowPing(int time);

  Child<Node> goSelectedText{this, "SelectedText"};
  Child<View> btnSelect{this, "SelectButton"};
  Child<TextView> tvServerName{this, "ServerName"}, tvPing{this, "Ping/Text"};
  Child<Image> imgPing{this, "Ping/Icon"};

  Ref<Zone> mZone;
  std::function<void(const Ref<Zone>&)> mListener;
};

// Lets a room's admin choose where its matches are played.
class ServerSelectionDialog final : public BaseDialog {
 public:
  static void Show(BaseActivity& activity, RoomType roomType);

  void Hear(Ears& on) override;
  void PrepareUi() override;

 private:
  void RefreshList();

  Child<Node> trListContent{this, "Content"};

  RoomType mRoomType{};
};
