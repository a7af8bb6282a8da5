#include "base/container.h"
#include "base/promise_utils.h"
#include "client/boot/unbuilt.h"
#include "client/features/account/social_sign_in_model.h"

namespace qs::app {
namespace {

class NoSocialAccounts final : public Object, public account::ISocialSignInModel {
 public:
  bool IsAnyAccountConnected() const override { return false; }
  bool IsAccountSupported(account::AccountType) const override { return false; }
  bool IsConnected(account::AccountType) const override { return false; }
  bool IsAccountEnabled(account::AccountType) const override { return false; }
  std::string GetFacebookPicture(int, int) const override { return {}; }
  std::vector<account::AccountType> UnconnectedAccounts() const override { return {}; }
  // The interface returns references, so the empty list and the empty conflicts are members that
  // live as long as the object.
  const std::vector<std::shared_ptr<account::SocialAccount>>& ConnectedAccounts() const override { return _none; }
  const account::MigratedAccounts& AccountsToMigrate() const override { return _noConflict; }
  std::shared_ptr<IPromise<std::shared_ptr<account::ISignInResponse>>> SignIn(account::AccountType) override {
    // A failed promise, and not null, lets the caller attach its handlers as usual and reach its
    // error path.
    return FailedPromise<std::shared_ptr<account::ISignInResponse>>("There are no social accounts");
  }
  std::shared_ptr<IPromise<account::SocialAccountDetails>> SignOut(account::AccountType) override {
    return FailedPromise<account::SocialAccountDetails>("There are no social accounts");
  }
  std::shared_ptr<IPromise<>> SignOutOnDevice(account::AccountType) override {
    return FailedPromise("There are no social accounts");
  }
  std::shared_ptr<IPromise<std::int64_t>> Migrate(const account::MigratedAccount&) override {
    return FailedPromise<std::int64_t>("There are no social accounts");
  }

 private:
  const std::vector<std::shared_ptr<account::SocialAccount>> _none;
  const account::MigratedAccounts _noConflict;
};

void BindAccountStandIns(Container& container) {
  container.Bind<NoSocialAccounts>().As<account::ISocialSignInModel>().IfUnbound();
}

// Nothing refers to this object by name. Its constructor makes the declaration count, and being a
// namespace-scope object it lasts until the program ends.
const Unbuilt kAccount({
    .Bindings = {"SocialSignServiceInstaller", "SocialSignInModel"},
    .StandIns = BindAccountStandIns,
});

}  // namespace
}  // namespace qs::app
