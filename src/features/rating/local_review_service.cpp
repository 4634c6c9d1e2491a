#include "engine/canvas.h"
#include "features/rating/review_service.h"
#include "ui/alert_dialog.h"

namespace {

class LocalReviewService final : public ReviewService {
 public:
  void AskForReview(std::function<void(const std::string&)> done) override {
    const Action finish = [done = std::move(done)] { done(""); };
    AlertDialog& alert =
        AlertDialog::Show("Store", "This stands in for the store. Do you want to rate Vexokick there?");
    alert.SetPositiveButton("Rate", finish).SetNegativeButton("Not now", finish).SetCancelAction(finish);
    alert.GetNode().GetComponent<Canvas>()->SetSortingOrder(10001);  // above all of the game
  }
};

}  // namespace

std::unique_ptr<ReviewService> ReviewService::sInstance = std::make_unique<LocalReviewService>();
