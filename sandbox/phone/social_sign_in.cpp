/*
 * Plays the account services of Google and Facebook for the client. A sign-in call goes to Ask,
 * which keeps the network and the Java listener until the player or Preset answers; Decide then
 * sends that listener an account or an error. Both networks share these two fields, so a new
 * sign-in replaces one that still waits. Status and sign-out calls raise no question and work on
 * one flag for each network. Tell carries the replies to a pool thread.
 */
#include "sandbox/phone/social_sign_in.h"

#include <utility>

#include "base/callback.h"
#include "base/thread_pool.h"
#include "engine/device/base64.h"
#include "engine/device/hashes.h"
#include "engine/testing/device/fake_java_bridge.h"

namespace qs::sandbox {
namespace {

constexpr const char* kGoogle = "com.orvane.android.googleaccount.SocialAccountClient";
constexpr const char* kFacebook = "com.orvane.android.facebooklogin.FacebookLogin";

constexpr int kGoogleCancelled = 12501;
constexpr int kGoogleFailed = 12500;
constexpr int kFacebookCancelled = 0;
constexpr int kFacebookFailed = 2;  // the service is unavailable

const JavaValue kNothing = nullptr;

constexpr const char* kGoogleId = "google-ada";
constexpr const char* kFacebookToken = "facebook-token-of-ada";

std::string GoogleAccount() {
  return Json(JsonObject{{"id", kGoogleId},
                         {"idToken", SocialSignIn::Sign(kGoogleId)},
                         {"givenName", "Ada"},
                         {"familyName", "Reel"},
                         {"email", "ada@mail.example"},
                         {"photoUrl", ""}})
      .ToString();
}

std::string FacebookAccount() {
  return Json(JsonObject{{"id", "facebook-ada"},
                         {"accessToken", JsonObject{{"token", kFacebookToken}}},
                         {"first_name", "Ada"},
                         {"last_name", "Reel"},
                         {"name", "Ada Reel"},
                         {"email", "ada@mail.example"},
                         {"picture", JsonObject{{"data", JsonObject{{"url", ""}}}}}})
      .ToString();
}

std::string GoogleError(int code, const std::string& message) {
  return Json(JsonObject{{"statusCode", code}, {"message", message}}).ToString();
}

std::string FacebookError(int code, const std::string& type, const std::string& message) {
  return Json(JsonObject{{"errorCode", code}, {"subErrorCode", 0}, {"errorType", type}, {"errorMessage", message}})
      .ToString();
}

}  // namespace

// The same id gives the same token each time, so a token can be checked by signing the id again.
std::string SocialSignIn::Sign(const std::string& googleId) {
  return ToBase64(HmacSha256("the sandbox's Google", googleId));
}

// These values repeat what the two accounts above contain, so a change there needs the same change
// here.
std::vector<std::string> SocialSignIn::Secrets() {
  return {Sign(kGoogleId), kFacebookToken, "ada@mail.example", "Ada Reel"};
}

SocialSignIn::SocialSignIn(std::shared_ptr<FakeJavaBridge> java) : _java(std::move(java)) {
  AddGoogle();
  AddFacebook();
}

void SocialSignIn::AddGoogle() {
  _java->OnCall(kGoogle, "requestStatus", {this, [this](const auto&) {
                                             // The listener is fetched inside the Java call and
                                             // handed to the task. Nobody being signed in is not
                                             // an error: the last argument is null either way.
                                             Tell(FakeJavaBridge::ListenerOfCalledObject(), "statusRequestComplete",
                                                  _isInGoogle ? GoogleAccount() : "", kNothing);
                                           }});
  _java->OnCall(kGoogle, "signIn", {this, [this](const auto&) { Ask("Google"); }});
  _java->OnCall(kGoogle, "signOut", {this, [this](const auto&) {
                                       _isInGoogle = false;
                                       Tell(FakeJavaBridge::ListenerOfCalledObject(), "signOutComplete", kNothing);
                                     }});
}

void SocialSignIn::AddFacebook() {
  _java->OnCall(kFacebook, "requestStatus", {this, [this](const auto&) {
                                               Tell(FakeJavaBridge::ListenerOfCalledObject(), "onRequestStatusResponse",
                                                    *_isInFacebook ? FacebookAccount() : "", kNothing);
                                             }});
  _java->OnCall(kFacebook, "loginWithUserFields", {this, [this](const auto&) { Ask("Facebook"); }});
  // Unlike Google's signOut, this only clears the flag and calls no listener.
  _java->OnCall(kFacebook, "logOut", {this, [this](const auto&) { *_isInFacebook = false; }});
  // The client waits for this result, so it is returned directly rather than through Tell. The
  // handler holds the shared flag instead of this object, and so stays usable without it.
  _java->On(kFacebook, "isLoggedIn", [isIn = _isInFacebook](const JavaArguments&) { return JavaValue(*isIn); });
}

void SocialSignIn::Ask(const std::string& network) {
  _asking = network;
  // The listener must be kept now, because the answer may come long after this Java call has
  // ended.
  _asker = FakeJavaBridge::ListenerOfCalledObject();
  // This comes last, since Decide uses up both fields set above.
  if (Preset) Decide(*Preset);
}

std::string SocialSignIn::Question() const { return "Sign in with " + _asking + "\nas Ada Reel?"; }

std::vector<std::string> SocialSignIn::Answers() const { return {"Sign in", "Let it fail", "Cancel"}; }

void SocialSignIn::Answer(std::size_t index) {
  // The order follows Answers, not the enumeration: index 1 is Fail here, while the enumeration
  // has Cancel in second place. Casting the index would swap the two.
  constexpr Outcome kOutcomes[] = {Outcome::SignIn, Outcome::Fail, Outcome::Cancel};
  Decide(kOutcomes[index]);
}

void SocialSignIn::Decide(Outcome outcome) {
  // Emptying the field ends the question before the reply is sent, and a second Decide throws.
  const std::string network = std::exchange(_asking, {});
  if (network.empty()) throw InvalidOperationException("No network asks the player to sign in");
  const bool isIn = outcome == Outcome::SignIn;
  const bool isCancelled = outcome == Outcome::Cancel;
  // Exactly one of the two is filled below. Cancelling at Google, for example, leaves the account
  // null and gives an error with statusCode 12501.
  JavaValue account = kNothing, error = kNothing;
  if (network == "Google") {
    // A cancelled or failed attempt also signs out an account that was signed in before. The same
    // holds for Facebook.
    _isInGoogle = isIn;
    if (isIn) account = GoogleAccount();
    if (!isIn) error = isCancelled ? GoogleError(kGoogleCancelled, "Cancelled") : GoogleError(kGoogleFailed, "Failed");
    // The exchange lets go of the listener, so this object does not keep it alive after the reply.
    return Tell(std::exchange(_asker, {}), "signInComplete", account, error);
  }
  *_isInFacebook = isIn;
  if (isIn) account = FacebookAccount();
  if (!isIn) {
    error = isCancelled ? FacebookError(kFacebookCancelled, "NativePluginException", "Cancelled")
                        : FacebookError(kFacebookFailed, "GraphException", "Failed");
  }
  Tell(std::exchange(_asker, {}), "onLoginResponse", account, error);
}

template <class... Args>
void SocialSignIn::Tell(std::shared_ptr<const JavaInterface> listener, const char* method,
                        const Args&... arguments) const {
  // The arguments become JavaValues here, on the calling thread, so the task owns them. The method
  // name is kept as a bare pointer and must outlive the task, as a string literal does.
  ThreadPool::Run([java = _java, listener = std::move(listener), method, ... texts = JavaValue(arguments)] {
    const JavaThread attached(*java);
    FakeJavaBridge::CallBack(listener, method, texts...);
  });
}

}  // namespace qs::sandbox
