/*
 * Keeps a local copy of the user's flags in step with the backend. GetFlags fetches and publishes
 * the record, SetFlag changes the copy at once and then sends the change, and another user drops
 * it.
 */
#include "client/features/account/impl/user_flags_model.h"

#include <utility>

#include "api/user_flags/client.h"
#include "api/user_flags/records.h"
#include "base/log/log.h"
#include "base/promise_bridge.h"
#include "client/core/account/user_service.h"

namespace qs::account {

void UserFlagsModel::Initialize() { _user.UserChanged += {this, &UserFlagsModel::OnUserChanged}; }

void UserFlagsModel::OnUserChanged() {
  _flagsAreReady = false;
  // Notifies the listeners only if there was a record to drop.
  if (std::exchange(_record, nullptr)) _userFlags.Set(nullptr);
}

std::shared_ptr<IPromise<std::shared_ptr<IUserFlags>>> UserFlagsModel::GetFlags() {
  // Until OnFetched runs, the former record stays readable; just the ready mark is taken back.
  _flagsAreReady = false;
  return ToPromise(_api.GetUserFlags())->Then({this, &UserFlagsModel::OnFetched});
}

void UserFlagsModel::OnFetched(std::shared_ptr<IUserFlags> response) {
  _flagsAreReady = true;
  _record = std::make_shared<api::user_flags::UserFlags>(*response);
  _userFlags.Set(_record);
}

void UserFlagsModel::SetFlag(const std::string& name, bool value) {
  if (!_record) return Log::Info(this, "User flags are null! Couldn't set {0} to {1}", name, value);
  _record->Flags[name] = value;

  api::user_flags::UserFlags change;
  // Sends the one changed flag instead of the whole record.
  change.Flags[name] = value;
  Spawn(_api.UpdateUserFlags(change));
  Log::Info(this, "Flag set {0}: {1}", name, value);
}

bool UserFlagsModel::GetFlag(const std::string& name, bool defaultValue) const {
  // Without a record the default is returned silently; a flag missing from a fetched record is
  // logged as well.
  if (!_record) return defaultValue;
  if (_record->Flags.contains(name)) return _record->Flags.at(name);
  Log::Warn(this, "User flag {0} does not exist", name);
  return defaultValue;
}

}  // namespace qs::account
