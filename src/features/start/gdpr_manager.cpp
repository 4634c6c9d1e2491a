/*
 * Finds out once whether the player's data may be used, and tells who asked. Check ends at once if
 * an answer is stored; otherwise CheckGdpr has the consent service update its info and show its
 * form, and SetGdprAccepted stores the outcome. Each path ends in OnCheckGdprCompleted. The
 * services may answer on any thread, so their answers are brought to the main thread before they
 * touch any member.
 */
#include "features/start/gdpr_manager.h"

#include "core/controller/ears.h"
#include "core/device/main_thread.h"
#include "core/device/preference_helper.h"
#include "features/start/att_request_message_dialog.h"
#include "features/start/consent_service.h"

REGISTER_MANAGER(GdprManager);

void GdprManager::Hear(Ears& on) { on(ATTRequestMessageDialog::EVENT_CONTINUE, &GdprManager::RequestAtt); }

void GdprManager::AssignObjects() {
  BaseManager::AssignObjects();
  Text consent = PreferenceHelper::GetUserConsent();
  // A stored "0" is an answer as well: it counts as checked, though not as accepted.
  mIsChecked = !consent.IsNull();
  mIsGdprAccepted = consent == "1";
}

void GdprManager::Check(Action callback) {
  L::E("GdprManager.Check");
  // Kept before the early return, because OnCheckGdprCompleted calls it on that path too.
  mCheckedCallback = std::move(callback);
  if (mIsChecked) return OnCheckGdprCompleted();
  mIsAttAccepted = true;  // the system's question has a way of its own: see ATTRequestMessageDialog
  OnAttResultReceived();
}

// ---- Tracking

void GdprManager::RequestAtt() {
  L::E("GdprManager.RequestAtt");
  TrackingService::sInstance->RequestAuthorization([this](TrackingService::Answer answer) {
    MainThread::Invoke([=, this] {
      static const char* const NAMES[] = {"not determined", "restricted", "denied", "authorized"};
      L::E("GdprManager ATT ", NAMES[int(answer)]);
      mIsAttAccepted = answer == TrackingService::Answer::AUTHORIZED;
      OnAttResultReceived();
    });
  });
}

// Without leave to track, the form isn't shown: the refusal is stored as the answer on the use of
// data.
void GdprManager::OnAttResultReceived() { mIsAttAccepted ? CheckGdpr() : SetGdprAccepted(false); }

// ---- The use of data

void GdprManager::CheckGdpr() {
  L::E("GdprManager.CheckGdpr");
  auto fail = [this](const std::string& error) {
    MainThread::Invoke([=, this] {
      L::E("GdprManager.CheckGdpr error: ", error);
      OnCheckGdprCompleted();
    });
  };
  auto dismissed = [this](const std::string& error) {
    MainThread::Invoke([=, this] {
      L::E("GdprManager GDPR ", error.empty() ? "accepted" : "rejected");
      SetGdprAccepted(error.empty());
    });
  };
  try {
    ConsentService::sInstance->UpdateInfo([=](const std::string& error) {
      error.empty() ? ConsentService::sInstance->LoadAndShowFormIfRequired(dismissed) : fail(error);
    });
  } catch (const std::exception& error) {
    // What the service throws at once ends the same way as an error that it reports later.
    fail(error.what());
  }
}

void GdprManager::SetGdprAccepted(bool isAccepted) {
  mIsGdprAccepted = isAccepted;
  PreferenceHelper::SetUserConsent(isAccepted ? "1" : "0");
  OnCheckGdprCompleted();
}

void GdprManager::OnCheckGdprCompleted() {
  L::E("GdprManager.OnCheckGdprCompleted, ATT: ", mIsAttAccepted ? "True" : "False",
       ", GDPR: ", mIsGdprAccepted ? "True" : "False");
  mIsChecked = true;
  SendEvent(EVENT_CHECKED);
  // The member is emptied before the call, so the callback runs once and may itself start another
  // Check.
  std::exchange(mCheckedCallback, {})();
}
