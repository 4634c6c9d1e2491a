#include "engine/class_info.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>
#include <map>
#include <unordered_map>

#include "engine/component.h"

namespace {

std::unordered_map<std::type_index, ClassInfo>& Table() {
  static auto& table = *new std::unordered_map<std::type_index, ClassInfo>();
  return table;
}

std::map<std::string, const ClassInfo*, std::less<>>& Names() {
  static auto& names = *new std::map<std::string, const ClassInfo*, std::less<>>();
  return names;
}

}  // namespace

ClassInfo& ClassInfo::Get(std::type_index type) {
  ClassInfo& info = Table()[type];
  if (info.mName.empty()) {
    char* name = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
    info.mName = name ? name : type.name();
    std::free(name);
  }
  return info;
}

void ClassInfo::AddName(ClassInfo& info) { Names()[info.mName] = &info; }

const ClassInfo* ClassInfo::ByName(std::string_view name) {
  auto found = Names().find(name);
  return found == Names().end() ? nullptr : found->second;
}

const ClassInfo* ClassInfo::GetBase() const { return mBase == typeid(void) ? nullptr : &Get(mBase); }

bool ClassInfo::DerivesFrom(const ClassInfo& other) const {
  for (const ClassInfo* info = this; info; info = info->GetBase()) {
    if (info == &other) return true;
  }
  return false;
}

std::vector<const ClassInfo*> ClassInfo::GetNeeds() const {
  std::vector<const ClassInfo*> needs;
  if (const ClassInfo* base = GetBase()) needs = base->GetNeeds();
  for (std::type_index type : mNeeds) needs.push_back(&Get(type));
  return needs;
}

std::unique_ptr<Component> ClassInfo::Create() const {
  if (!mCreate) throw LayoutError(mName + " can't be created by itself");
  return mCreate();
}

std::vector<const ClassInfo::Attribute*> ClassInfo::GetAttributes() const {
  std::vector<const Attribute*> all;
  if (const ClassInfo* base = GetBase()) all = base->GetAttributes();
  for (const Attribute& own : mAttributes) {
    auto same = std::find_if(all.begin(), all.end(),
                             [&own](const Attribute* other) { return other->name == own.name; });
    if (same == all.end()) {
      all.push_back(&own);
    } else {
      *same = &own;
    }
  }
  return all;
}
