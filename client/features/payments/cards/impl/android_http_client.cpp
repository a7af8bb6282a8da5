/*
 * Sends HTTP requests through a Java client and returns their outcome as a task. MakeRequest
 * starts the call with a callback that shares the task's source. The answer moves from the Java
 * thread to the main thread and completes the task there.
 */
#include "client/features/payments/cards/android_http_client.h"

#include "base/completion_source.h"
#include "base/json.h"
#include "base/main_thread.h"
#include "engine/platform.h"

namespace qs::payments {
namespace {

std::string DictionaryToJson(const AndroidHttpClient::Texts& texts) {
  JsonObject object;
  for (const auto& [name, value] : texts) object[name] = value;
  return Json(std::move(object)).ToString();
}

JavaInterface RequestCallback(CompletionSource<std::string> outcome) {
  // The status code in argument 0 is not looked at: 500 with an empty error gives the body, so
  // judging codes is left to the caller. An absent error is not equal to "" and so counts as a
  // failure, with an empty message.
  const auto complete = [outcome](const JavaArguments& arguments) {
    const auto body = arguments.at(1).As<std::string>();
    const auto error = arguments.at(2).As<std::optional<std::string>>();
    if (error == "") {
      outcome.TrySetResult(body);
    } else {
      outcome.TrySetException(std::make_exception_ptr(Exception(error.value_or(""))));
    }
  };
  return {.Name = "com.orvane.android.httpclient.HttpClientRequestCallback",
          .Methods = {{"onResponseReceived", [complete](const JavaArguments& arguments) {
                         MainThread::Run([complete, arguments] { complete(arguments); });
                       }}}};
}

}  // namespace

AndroidHttpClient::AndroidHttpClient()
    : _client(qs::Platform::Get<IJavaBridge>().New("com.orvane.android.httpclient.HttpClient")) {}

Task<std::string> AndroidHttpClient::MakeRequest(std::string url, std::string path, Texts parameters, Texts headers,
                                                 std::string method, std::string payload,
                                                 std::string payloadMediaType) {
  // Copies share one outcome, so the copy kept by the callback completes the task returned here.
  const CompletionSource<std::string> outcome;
  _client.Call("makeRequest", qs::Platform::Get<IJavaBridge>().Implement(RequestCallback(outcome)), url, path,
               DictionaryToJson(parameters), DictionaryToJson(headers), method, payload, payloadMediaType);
  return outcome.GetTask();
}

}  // namespace qs::payments
