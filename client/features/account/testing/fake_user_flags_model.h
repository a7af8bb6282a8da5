/*
 * Keeps flags in a plain map, and holds the announced record separately, so that a test controls
 * values and notifications independently.
 */
#pragma once

#include <map>
#include <string>

#include "base/exception.h"
#include "client/features/account/user_flags_model.h"

namespace qs::account {

// User flags that a test sets directly.
class FakeUserFlagsModel final : public Object, public IUserFlagsModel {
 public:
  // Setting a flag does not change this record, which may stay null while GetFlag already returns
  // values.
  collections::IBindableProperty<std::shared_ptr<IUserFlags>>& UserFlags() override { return Record; }
  bool FlagsAreReady() const override { return true; }
  // Throws so that a test which depends on fetching fails visibly.
  std::shared_ptr<IPromise<std::shared_ptr<IUserFlags>>> GetFlags() override {
    throw InvalidOperationException("Use the real UserFlagsModel for this");
  }
  void SetFlag(const std::string& name, bool value) override { Flags[name] = value; }
  bool GetFlag(const std::string& name, bool defaultValue) const override {
    const auto found = Flags.find(name);
    return found == Flags.end() ? defaultValue : found->second;
  }

  std::map<std::string, bool> Flags;
  collections::MutableBindableProperty<std::shared_ptr<IUserFlags>> Record;  // set it to announce new flags
};

}  // namespace qs::account
