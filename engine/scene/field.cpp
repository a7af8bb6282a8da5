#include "engine/scene/field.h"

#include <algorithm>

namespace qs {
namespace {

thread_local FieldTable::Recording* current = nullptr;

}  // namespace

Field::Field(std::string_view name) {
  if (current) current->_seen.emplace_back(name, this);
}

FieldTable::Recording::Recording(FieldTable& table) : _table(table), _outer(current) {
  current = table._isComplete ? nullptr : this;
}

FieldTable::Recording::~Recording() { current = _outer; }

void FieldTable::Recording::Finish(const void* instance) {
  if (_table._isComplete) return;
  for (const auto& [name, field] : _seen) {
    _table._entries.push_back({name, reinterpret_cast<const char*>(field) - static_cast<const char*>(instance)});
  }
  _table._isComplete = true;
}

Field& FieldTable::Entry::In(void* instance) const {
  return *reinterpret_cast<Field*>(static_cast<char*>(instance) + Offset);
}

const FieldTable::Entry* FieldTable::Find(std::string_view name) const {
  const auto found =
      std::find_if(_entries.begin(), _entries.end(), [&](const Entry& each) { return each.Name == name; });
  return found == _entries.end() ? nullptr : &*found;
}

}  // namespace qs
