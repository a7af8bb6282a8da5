/*
 * Translates between the app's account types and the backend's network names and records, and
 * sends the requests through the generated API. Outgoing calls pass through NetworkOf and the
 * native DetailsOf, and lists of accounts come back through the other DetailsOf and TypeOf.
 * Connect and Migrate also go through UnlessLinked, which turns a refused repetition into a
 * success if the account turns out to be linked. Nothing is cached here, so callers keep the
 * results themselves.
 */
#include "client/features/account/social/impl/social_account_rest_client.h"

#include <algorithm>
#include <exception>

#include "api/social_networks/client.h"
#include "base/enum_name.h"
#include "base/log/log.h"
#include "client/core/network/api_exception.h"

namespace qs::account {

using namespace api::social_networks;

namespace {

std::string NetworkOf(AccountType type) {
  switch (type) {
    case AccountType::Google:
      return "google";
    case AccountType::Apple:
      return "apple";
    case AccountType::Facebook:
      return "facebook";
    case AccountType::Unknown:
      break;
  }
  Log::Warn(nullptr, "Cannot convert to Network type for account type {0}", type);
  throw ArgumentOutOfRangeException("No network has the account type " + EnumName(type) + " (Parameter 'accountType')");
}

AccountType TypeOf(const std::string& network) {
  // Searches with NetworkOf, so both directions share one table of names. Unknown must stay out of
  // this list, because NetworkOf throws for it. A network that this client does not know becomes
  // Unknown instead of failing the whole list.
  for (const AccountType type : {AccountType::Apple, AccountType::Google, AccountType::Facebook}) {
    if (NetworkOf(type) == network) return type;
  }
  return AccountType::Unknown;
}

SocialAccountDetails DetailsOf(const INetworkList& list) {
  SocialAccountDetails details;
  for (const auto& each : list.Networks) {
    if (each) details.push_back({TypeOf(each->Network), each->Name, each->Image, each->Enabled});
  }
  return details;
}

NetworkDetails DetailsOf(const NativeSocialAccount& account) {
  const std::string name = account.FirstName.value_or("") + ' ' + account.LastName.value_or("");
  NetworkDetails details;
  // One record is filled, the one of the account's own type, and the others stay null. The same
  // native token goes out as an ID token for Google and as an authorisation code for Apple, while
  // the Facebook record carries none.
  if (account.Type == AccountType::Google) {
    details.Google = std::make_shared<GoogleDetails>(GoogleDetails{.Id = account.Id,
                                                                   .Name = name,
                                                                   .Email = account.Email,
                                                                   .IdToken = account.Token,
                                                                   .PhotoUrl = account.PhotoUrl});
  } else if (account.Type == AccountType::Apple) {
    details.Apple = std::make_shared<AppleDetails>(
        AppleDetails{.Id = account.Id, .Name = name, .Email = account.Email, .AuthorisationCode = account.Token});
  } else if (account.Type == AccountType::Facebook) {
    details.Facebook = std::make_shared<FacebookDetails>(FacebookDetails{.Id = account.Id,
                                                                         .FirstName = account.FirstName,
                                                                         .LastName = account.LastName,
                                                                         .Name = name,
                                                                         .Email = account.Email,
                                                                         .Photo = account.PhotoUrl,
                                                                         .TrackingMode = account.TrackingMode});
  }
  return details;
}

template <class Config>
std::string TextOf(const std::optional<Config>& config) {
  return config ? config->ToString() : "";
}

}  // namespace

std::string ConfigResponse::ToString() const {
  // An absent network leaves its line empty, so the fixed order Apple, Google, Facebook still
  // shows which one is missing.
  return "[\n" + TextOf(Apple) + ",\n" + TextOf(Google) + ",\n" + TextOf(Facebook) + "\n]";
}

Task<ConfigResponse> SocialAccountRestClient::Config() {
  const auto configs = co_await _api.Config(std::nullopt);  // of all networks
  ConfigResponse response;
  // A network that the backend leaves out stays absent in the response, and the sign-in service
  // then does not initialise it.
  if (configs->Apple) response.Apple = AppleConfig{.Id = configs->Apple->AppId};
  if (configs->Google) response.Google = GoogleConfig{.Id = configs->Google->ClientId};
  if (const auto& facebook = configs->Facebook) {
    response.Facebook = FacebookConfig{.Permissions = facebook->Permissions, .Id = facebook->AppId};
  }
  co_return response;
}

Task<std::shared_ptr<IConnectResponse>> SocialAccountRestClient::Connect(NativeAccountPtr account) {
  co_return co_await UnlessLinked(account->Type, _api.Connect(NetworkOf(account->Type), DetailsOf(*account)));
}

Task<SocialAccountDetails> SocialAccountRestClient::ConnectedAccounts() {
  co_return DetailsOf(*co_await _api.ConnectedAccounts());
}

Task<SocialAccountDetails> SocialAccountRestClient::Logout(AccountType type) {
  co_return DetailsOf(*co_await _api.Logout(NetworkOf(type)));
}

Task<std::shared_ptr<IMigrationResponse>> SocialAccountRestClient::Migrate(NativeAccountPtr account,
                                                                           std::int64_t gameAccountId) {
  co_return co_await UnlessLinked(account->Type,
                                  _api.Migrate(NetworkOf(account->Type), gameAccountId, DetailsOf(*account)));
}

template <class T>
Task<std::shared_ptr<T>> SocialAccountRestClient::UnlessLinked(AccountType type, Task<std::shared_ptr<T>> response) {
  // The refusal is kept for later because C++ forbids co_await inside a catch block, and the list
  // has to be requested before the outcome is known.
  std::exception_ptr refusal;
  try {
    co_return co_await response;
  } catch (const network::ApiException& failure) {
    // A refused first attempt is a real failure. Just a repetition can owe its refusal to an
    // earlier attempt that succeeded.
    if (!failure.IsOfRepeatedRequest) throw;
    refusal = std::current_exception();
  }
  const SocialAccountDetails accounts = co_await ConnectedAccounts();
  const auto isLinked = [type](const auto& each) { return each.AccountType == type && each.Enabled == true; };
  // If a repeated connect for Google is refused and the list shows Google as enabled, the caller
  // gets an empty response. If Google is missing or disabled, it gets the original refusal. Should
  // the list request itself fail, that failure is reported instead.
  if (std::ranges::none_of(accounts, isLinked)) std::rethrow_exception(refusal);
  // The user, bonus and conflict are all absent here, so callers must accept null for them.
  co_return std::make_shared<T>();
}

}  // namespace qs::account
