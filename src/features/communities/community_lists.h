#pragma once

#include "engine/image.h"
#include "net/latest_request.h"
#include "ui/groups/search_list_layout.h"
#include "ui/widgets/text_view.h"

struct Community;

// A community in a list. A tap opens its page.
class CommunityListItemLayout final : public BaseListItemLayout {
 public:
  void SetListeners() override;
  void SetData(const Ref<Community>& community);

 private:
  void Refresh();

  Child<View> vThis{this, ""};
  Child<TextView> tvName{this, "Name"}, tvDescription{this, "Description"}, tvMember{this, "Member/Text"};
  Child<Image> imgFlag{this, "Flag"};

  Ref<Community> mCommunity;
};

// ---- Lists that come whole

class CommunityListLayout : public BaseLayout {
 public:
  void SetVisibility(bool isVisible);
  virtual void ShowCommunities(const List<Ref<Community>>& communities);

  void Hear(Ears& on) override;
  void PrepareUi() override;

 protected:
  void Load();

 private:
  virtual Ref<ApiRequest> MakeRequest() const = 0;
  virtual bool IsLoadedOnce() const { return false; }  // or whenever it is shown

  Child<RecyclerView> recyclerView{this, "List"};
  Child<Node> trEmpty{this, "Empty"};

  List<Ref<Community>> mCommunities;
  ListAdapter<CommunityListItemLayout, Ref<Community>> mAdapter{mCommunities, 180};
  LatestRequest mRequest;
  bool mIsFirstVisible = true;
};

// Mine, as everybody is to know them.
class JoinedCommunityListLayout final : public CommunityListLayout {
 public:
  void Hear(Ears& on) override;

 private:
  Ref<ApiRequest> MakeRequest() const override;
};

// The same for itself alone, and anew when the player comes back to its page.
class MyCommunitiesListLayout final : public CommunityListLayout {
 public:
  void OnResume() override;

 private:
  Ref<ApiRequest> MakeRequest() const override;
  bool IsLoadedOnce() const override { return true; }
};

// With the game's own one before all others.
class SuggestedCommunitiesListLayout final : public CommunityListLayout {
 public:
  void ShowCommunities(const List<Ref<Community>>& communities) override;

 private:
  Ref<ApiRequest> MakeRequest() const override;
  bool IsLoadedOnce() const override { return true; }
};

// ---- Lists with a search

// Suggestions, or those of a name.
class SearchCommunityListLayout : public SearchListLayout {
 public:
  void Hear(Ears& on) override;
  void PrepareUi() override;
  virtual void AddCommunities(const List<Ref<Community>>& communities);

 protected:
  void Ask(const std::string& searchText, int offset, int limit) override;
  void Search(const std::string& searchText, int offset, int limit, const List<const void*>& senders);

  List<Ref<Community>> mCommunities;

 private:
  void GiveUp() override { mRequest.Cancel(); }

  ListAdapter<CommunityListItemLayout, Ref<Community>> mAdapter{mCommunities, 180};
  LatestRequest mRequest;
};

// All there are where nothing is searched for, the game's own one first. It loads anew when the player comes back to its page.
class SearchCommunitiesListLayout final : public SearchCommunityListLayout {
 public:
  void OnResume() override;
  void AddCommunities(const List<Ref<Community>>& communities) override;

 private:
  void Ask(const std::string& searchText, int offset, int limit) override;
  bool IsLoadedOnce() const override { return true; }
};
