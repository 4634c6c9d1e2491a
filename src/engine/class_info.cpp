#include "engine/class_info.h"

#include <cxxabi.h>

#include <cstdlib>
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

const ClassInfo::Setter* ClassInfo::FindAttribute(std::string_view name) const {
  for (const ClassInfo* info = this; info; info = info->GetBase()) {
    auto found = info->mAttributes.find(name);
    if (found != info->mAttributes.end()) return &found->second;
  }
  return nullptr;
}
