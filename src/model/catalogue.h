#pragma once

#include <algorithm>
#include <optional>
#include <unordered_map>

#include "model/values.h"

struct Offer;

// Things with ids, in the server's order.
template <class T>
class Catalogue {
 public:
  const List<Ref<T>>& GetAll() const { return mAll; }  // null until there is a catalogue
  // Null when there is none. Of several with one id it is the first.
  Ref<T> GetById(int id) const {
    auto found = mById.find(id);
    return found == mById.end() ? nullptr : found->second;
  }
  std::vector<Ref<T>> GetByIds(const std::vector<int>& ids) const {  // in the catalogue's order
    std::vector<Ref<T>> found;
    std::ranges::copy_if(mAll, std::back_inserter(found),
                         [&](const Ref<T>& item) { return std::ranges::find(ids, item->id) != ids.end(); });
    return found;
  }

  void Set(const List<Ref<T>>& items) {
    mAll = items;
    mById.clear();
    for (const Ref<T>& item : mAll) mById.emplace(item->id, item);
  }
  // Found by its id alone: what everybody has.
  void AddUnlisted(const Ref<T>& item) { mById[item->id] = item; }

 private:
  List<Ref<T>> mAll;
  std::unordered_map<int, Ref<T>> mById;
};

// The one that this device knows (known.h).
template <class T>
const Catalogue<T>& GetCatalogue();

// What is there for the player: an offer above their level isn't. Null when there is none.
template <class T>
Ref<T> FindInCatalogue(int id) {
  return GetCatalogue<T>().GetById(id);
}
template <>
Ref<Offer> FindInCatalogue(int id);

// The entry that a record names by its id. It is looked up when it is first asked for; what isn't there yet
// is looked up again.
template <class T>
class CatalogueEntry {
 public:
  Ref<T> Get(std::optional<int> id) const {
    if (id != mId) mEntry = nullptr;
    mId = id;
    if (!mEntry && id) mEntry = FindInCatalogue<T>(*id);
    return mEntry;
  }

 private:
  mutable std::optional<int> mId;
  mutable Ref<T> mEntry;
};
