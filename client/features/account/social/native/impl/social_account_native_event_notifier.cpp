/*
 * Moves each answer to the main thread, reads its JSON there and raises the matching event. The
 * texts are copied into the task, since it may run after the caller's strings are gone. Answers
 * with a record go through Read, those with just an error through ReadError, and both turn
 * unreadable text into an error instead of throwing it.
 */
#include "base/main_thread.h"
#include "client/features/account/social/native/impl/social_account_native_bridge.h"

namespace qs::account {

void SocialAccountNativeEventNotifier::SignInComplete(const std::string& account, const std::string& error) {
  MainThread::Run([self = Self(this), account, error] {
    // Tested within the task, so a handler attached in the meantime still counts. Without one, the
    // JSON is not parsed at all.
    if (self->OnSignInComplete.IsEmpty()) return;
    const auto [signedIn, failure] = self->Read(&ISocialAccountObjectFactory::CreateAccount, account, error);
    // A record that could not be read becomes a null account; failure then holds the reason.
    self->OnSignInComplete(signedIn.value_or(nullptr), failure);
  });
}

void SocialAccountNativeEventNotifier::SignOutComplete(const std::string& error) {
  MainThread::Run([self = Self(this), error] {
    if (!self->OnSignOutComplete.IsEmpty()) self->OnSignOutComplete(self->ReadError(error));
  });
}

void SocialAccountNativeEventNotifier::StatusRequestComplete(const std::string& status, const std::string& error) {
  MainThread::Run([self = Self(this), status, error] {
    if (self->OnStatusRequestComplete.IsEmpty()) return;
    const auto [read, failure] = self->Read(&ISocialAccountObjectFactory::CreateAccountStatus, status, error);
    self->OnStatusRequestComplete(read, failure);
  });
}

void SocialAccountNativeEventNotifier::Revoked(const std::string& reason) {
  MainThread::Run([self = Self(this), reason] {
    if (!self->OnRevoked.IsEmpty()) self->OnRevoked(self->ReadError(reason));
  });
}

template <class Record>
std::pair<std::optional<Record>, NativeErrorPtr> SocialAccountNativeEventNotifier::Read(
    Create<Record> create, const std::string& json, const std::string& error) const {
  // Declared outside the try so that an error already read survives an unreadable record. With a
  // readable error and a broken account text, that error is returned. With a blank error and the
  // same account text it is null, and the parse failure takes its place.
  NativeErrorPtr reported;
  try {
    reported = _factory->CreateError(error);
    return {(*_factory.*create)(json), reported};
  } catch (const SocialAccountError& unreadable) {
    return {std::nullopt, reported ? reported : std::make_shared<SocialAccountError>(unreadable)};
  }
}

NativeErrorPtr SocialAccountNativeEventNotifier::ReadError(const std::string& error) const {
  try {
    return _factory->CreateError(error);
  } catch (const SocialAccountError& unreadable) {
    return std::make_shared<SocialAccountError>(unreadable);
  }
}

}  // namespace qs::account
