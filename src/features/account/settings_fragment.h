/*
 * Binds the widgets of the settings page to their places in the layout, hears them through
 * listener interfaces that the page implements itself, and holds two records of settings so that a
 * change can be told from the state at opening. Controls of one kind share one callback, so a
 * handler has to look at the view it is given to know which option is meant. The panels for
 * linking an account and for a linked one each have their own nodes for the same services, which
 * is why several names come in pairs.
 */
#pragma once

#include "ui/base_fragment.h"
#include "ui/widgets/selection_view.h"
#include "ui/widgets/slider_view.h"
#include "ui/widgets/switch.h"

struct AppSettings;
// Naming the underlying type lets the enum be used by value without its header. The definition has
// to name int as well.
enum class SocialLoginType : int;

// The player's account and the options of the device. An option takes effect at once; what has changed is stored and
// sent when the page or the game is left, however that happens.
class SettingsFragment final : public BaseFragment,
                               public View::OnClickListener,
                               public Switch::StatusChangeListener,
                               public SliderView::Listener,
                               public SelectionView::OnSelectionChangeListener {
 public:
  // A SelectionView reports a choice as an index and not as a text, so the order of these matters
  // to whoever turns the index back into a rate.
  static const std::vector<std::string> FPS_OPTIONS;

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnPause() override;
  void OnApplicationBackground() override;
  void OnClick(View& view) override;
  void OnStatusChange(Switch& view, bool isOn) override;
  void OnSliderValueChange(SliderView& view, float value) override;
  void OnSelectionChange(SelectionView& view, int index) override;

 private:
  void Save();
  void RefreshAccount();
  void SetNotifications(bool isOn);
  static void AskToSignOut();
  static void AskToDeleteAccount();

  // The paths are plain strings: a node renamed or moved in the layout has to be changed here too,
  // and the compiler won't notice if it isn't.
  Child<Node> trLogin{this, "LoginPanel"}, trLoggedIn{this, "LoggedInPanel"};
  Child<Node> trAddAccount{this, "LoginPanel/Title"}, trAddAccountDescription{this, "LoginPanel/Description"};
  Child<Node> trAccounts{this, "LoginPanel/Buttons"}, trNotifications{this, "Notifications"};
  Child<View> btnApple{this, "LoginPanel/Buttons/AppleButton"};
  Child<View> btnGoogle{this, "LoginPanel/Buttons/GoogleButton"};
  Child<View> btnFacebook{this, "LoginPanel/Buttons/FacebookButton"};
  Child<View> btnGameCenter{this, "LoginPanel/Buttons/GameCenterButton"};
  Child<Node> trApple{this, "LoggedInPanel/AppleButton"}, trGoogle{this, "LoggedInPanel/GoogleButton"};
  Child<Node> trFacebook{this, "LoggedInPanel/FacebookButton"};
  Child<Node> trGameCenter{this, "LoggedInPanel/GameCenterButton"};
  Child<TextView> tvLinkedUsername{this, "LoggedInPanel/Username"};
  // Each of the two panels has its own button for deletion, so what is done for one has to be done
  // for the other.
  Child<View> btnDelete{this, "LoginPanel/DeleteAccount"};
  Child<View> btnDeleteLinked{this, "LoggedInPanel/DeleteAccount"};
  Child<View> btnLogout{this, "LogoutButton"};
  Child<View> btnLanguage{this, "Language/Button"};
  Child<TextView> tvLanguage{this, "Language/Text"};
  Child<View> btnUsername{this, "Username/Button"};
  Child<TextView> tvUsername{this, "Username/Text"};
  Child<View> btnPrivacy{this, "PrivacyPolicy"}, btnTerms{this, "TermsAndConditions"};
  Child<Switch> swInputDelay{this, "InputDelay/Switch"}, swVibrations{this, "Vibrations/Switch"};
  Child<Switch> swNotifications{this, "Notifications/Switch"};
  Child<Switch> swGameEffects{this, "GameEffects/Switch"};
  Child<SliderView> slMusic{this, "Music/Slider"}, slSoundEffects{this, "SoundEffects/Slider"};
  Child<SelectionView> svFps{this, "Fps/SelectionView"}, svResolution{this, "Resolution/SelectionView"};
  // The row around svResolution, which lies beneath it in the layout.
  Child<Node> trResolution{this, "Resolution"};
  Child<Node> trDebugConsoles{this, "DebugConsoles"};
  Child<View> btnAdDebugConsole{this, "DebugConsoles/AdDebugConsole"};

  Ref<AppSettings> mAppSettings;              // of whoever has opened the page
  // This has to be an object of its own. A second Ref to mAppSettings would change along with it,
  // and no difference could be found.
  Ref<AppSettings> mCurrentSavedAppSettings;  // as they were then
};
