#pragma once

#include <memory>
#include <string>
#include <utility>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/account/user_flags_model.h"

namespace qs::api::user_flags {
class IUserflagsApi;
}

namespace qs::account {

class IUserService;

// A soft restart keeps the flags until the loading has fetched them again, unless another game account is loaded.
class UserFlagsModel final : public Model, public IUserFlagsModel {
 public:
  void Initialize() override;

  collections::IBindableProperty<std::shared_ptr<IUserFlags>>& UserFlags() override { return _userFlags; }
  bool FlagsAreReady() const override { return _flagsAreReady; }

  std::shared_ptr<IPromise<std::shared_ptr<IUserFlags>>> GetFlags() override;
  void SetFlag(const std::string& name, bool value) override;
  bool GetFlag(const std::string& name, bool defaultValue) const override;

 private:
  void OnUserChanged();
  void OnFetched(std::shared_ptr<IUserFlags> response);

  IUserService& _user = Inject<IUserService>();
  api::user_flags::IUserflagsApi& _api = Inject<api::user_flags::IUserflagsApi>();
  // A copy of the response, which SetFlag changes in place. _userFlags shows the same record, read-only.
  std::shared_ptr<api::user_flags::UserFlags> _record;
  collections::MutableBindableProperty<std::shared_ptr<IUserFlags>> _userFlags;
  bool _flagsAreReady = false;
};

}  // namespace qs::account
