/*
 * Performs web requests with curl's multi interface on a worker thread. Send records a transfer in
 * _running and hands it to the Worker, which gives it an Exchange or, for a file address, answers
 * it directly. Curl's callbacks pass the head and data to the WebTransfer, and End completes or
 * fails it. Poll and Finish publish the progress on the caller's thread. A lock guards the list of
 * new transfers, and while the worker runs, other threads touch its curl handle only to wake it.
 */
#include "engine/net/curl_transport.h"

#include <curl/curl.h>

#include <atomic>
#include <mutex>
#include <thread>
#include <utility>

#include "base/exception.h"
#include "base/text.h"
#include "engine/net/file_answer.h"
#include "engine/net/web_transfer.h"

namespace qs {
namespace {

// For all header lines of one request, provisional answers and trailers included.
constexpr std::size_t kMaxHeaderBytes = 256 * 1024;
constexpr int kMaxHeaderLines = 1000;

struct Free {
  void operator()(CURL* curl) const { curl_easy_cleanup(curl); }
  void operator()(curl_slist* list) const { curl_slist_free_all(list); }
};

// One request in progress.
class Exchange {
 public:
  Exchange(CURLM* multi, std::shared_ptr<WebTransfer> transfer, const TrustedAuthorities& authorities)
      : _multi(multi), _transfer(std::move(transfer)), _authorities(authorities) {
    Set(CURLOPT_PRIVATE, this);
    Set(CURLOPT_ERRORBUFFER, _error);
    // Keeps curl from using signals, which do not suit a program with several threads.
    Set(CURLOPT_NOSIGNAL, 1L);
    Set(CURLOPT_QUICK_EXIT, 1L);  // a pending DNS lookup must not hold up the other requests
    SetAddress();
    SetSecurity();
    SetHeaders();
    SetMethodAndBody();
    Set(CURLOPT_PREREQFUNCTION, &Exchange::OnSending);
    Set(CURLOPT_PREREQDATA, this);
    Set(CURLOPT_HEADERFUNCTION, &Exchange::OnHeader);
    Set(CURLOPT_HEADERDATA, this);
    Set(CURLOPT_WRITEFUNCTION, &Exchange::OnData);
    Set(CURLOPT_WRITEDATA, this);
    // Comes last, when all options are set. If a Set above throws, the handle has not been added
    // and the members clean up after themselves.
    curl_multi_add_handle(_multi, _curl.get());
  }
  // The handle must leave the multi handle before _curl frees it. For an unfinished request this
  // also cancels it.
  ~Exchange() { curl_multi_remove_handle(_multi, _curl.get()); }
  Exchange(const Exchange&) = delete;
  Exchange& operator=(const Exchange&) = delete;

  bool IsWanted() const { return !_transfer->IsOver(); }

  void End(CURLcode code) {
    // A stored exception comes first, because curl itself only knows that a callback refused the
    // data.
    if (_failure) return _transfer->Fail(WebRequestResult::DataProcessingError, MessageOf(_failure));
    if (code == CURLE_OK) return _transfer->Complete();
    // Comes from OnSending, when it refuses to send a request again.
    if (code == CURLE_ABORTED_BY_CALLBACK) {
      return _transfer->Fail(WebRequestResult::ConnectionError, "The server closed the connection without an answer");
    }
    const bool isUndecodable = code == CURLE_BAD_CONTENT_ENCODING;
    _transfer->Fail(isUndecodable ? WebRequestResult::DataProcessingError : WebRequestResult::ConnectionError,
                    _error[0] ? _error : curl_easy_strerror(code));
  }

 private:
  template <class Value>
  void Set(CURLoption option, Value value) {
    // Also catches a failed curl_easy_init, since curl_easy_setopt returns an error for a null
    // handle.
    const CURLcode code = curl_easy_setopt(_curl.get(), option, value);
    if (code != CURLE_OK) throw IoException(curl_easy_strerror(code));
  }

  const OutgoingRequest& Request() const { return _transfer->Request(); }

  void SetAddress() {
    Set(CURLOPT_URL, Request().Url.c_str());
    // Addresses with other schemes go to AnswerWithFile, but one without "://" also comes here.
    // Curl must not pick a further protocol for it.
    Set(CURLOPT_PROTOCOLS_STR, "http,https");
    Set(CURLOPT_PROXY, "");  // no proxy, like the push connection
  }

  void SetSecurity() {
    Set(CURLOPT_SSL_VERIFYPEER, 1L);
    // 2 makes curl compare the certificate's names with the host.
    Set(CURLOPT_SSL_VERIFYHOST, 2L);
    Set(CURLOPT_SSLVERSION, static_cast<long>(CURL_SSLVERSION_TLSv1_2));
    Set(CURLOPT_CAPATH, static_cast<const char*>(nullptr));  // a CA folder would be read for each connection
    if (_authorities.empty()) return;
    // Curl keeps only the pointer, so the Worker's list must outlive this exchange.
    Set(CURLOPT_SSL_CTX_DATA, &_authorities);
    // The plus turns the lambda into the plain function pointer that curl's C interface expects.
    Set(
        CURLOPT_SSL_CTX_FUNCTION, +[](CURL*, void* context, void* authorities) {
          const bool isTrusted =
              Trust(*static_cast<const TrustedAuthorities*>(authorities), static_cast<ssl_ctx_st*>(context));
          return isTrusted ? CURLE_OK : CURLE_SSL_CACERT_BADFILE;
        });
  }

  // By default the library would add its own Content-Type, and wait for "100 Continue" before sending a large body.
  void SetHeaders() {
    for (const auto& [name, value] : Request().Headers) {
      // This is curl's notation: "X-Tag;" sends the header with an empty value, while "X-Tag:"
      // removes it. The loop below uses the second form to drop curl's defaults unless the request
      // sets those headers.
      AddHeader(value.empty() ? name + ';' : name + ": " + value);
    }
    for (const char* name : {"Content-Type", "Expect"}) {
      if (!Request().Headers.Find(name)) AddHeader(std::string(name) + ':');
    }
    Set(CURLOPT_HTTPHEADER, _headers.get());

    // Downloads to a file or sink are not compressed, so that lengths and ranges mean the same at both ends.
    if (!Request().Headers.Find("Accept-Encoding") && _transfer->IsForMemory()) {
      // With this option curl also decodes the answer. A request that brings its own
      // Accept-Encoding gets the data as it was sent.
      Set(CURLOPT_ACCEPT_ENCODING, "gzip, deflate");
    }
  }
  void AddHeader(const std::string& line) {
    // The append returns null when memory runs out and leaves the list as it was. Otherwise it
    // usually returns the same head, so reset without release would free the list just extended.
    if (curl_slist* longer = curl_slist_append(_headers.get(), line.c_str())) {
      _headers.release();
      _headers.reset(longer);
    }
  }

  void SetMethodAndBody() {
    const std::string& method = Request().Method;
    // Setting HEAD as a custom method would leave curl waiting for a body that never comes.
    if (method == "HEAD") return Set(CURLOPT_NOBODY, 1L);
    if (Request().Body || method == "POST" || method == "PUT") {
      static const std::string none;
      const std::string& body = Request().Body ? *Request().Body : none;
      // The size is given because a body may contain zero bytes. Curl does not copy the body; the
      // transfer, or the static empty string, keeps it alive. A POST or PUT without a body thus
      // sends a length of 0.
      Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body.size()));
      Set(CURLOPT_POSTFIELDS, body.data());
    }
    // Needed after a body too, as POSTFIELDS alone would make every such request a POST.
    Set(CURLOPT_CUSTOMREQUEST, method.c_str());
  }

  // When a reused connection dies without a response, the library resends the request on another one, though the server
  // may have processed it. Only the caller may decide to repeat a request that changes something.
  static int OnSending(Exchange* self, char*, char*, int, int) {
    const OutgoingRequest& request = self->Request();
    const bool onlyReads = !request.HasEffects && (request.Method == "GET" || request.Method == "HEAD");
    // The exchange returns false the first time, so the first sending goes ahead. On a second one
    // a POST is aborted, while a GET without effects may continue.
    return std::exchange(self->_wasSent, true) && !onlyReads ? CURL_PREREQFUNC_ABORT : CURL_PREREQFUNC_OK;
  }

  static std::size_t OnHeader(char* data, std::size_t, std::size_t size, Exchange* self) {
    const bool goesOn = self->Guarded([&] {
      self->CountHeader(size);
      return self->ReadHeader(Trim({data, size}));
    });
    // Any number other than size makes curl stop the transfer.
    return goesOn ? size : 0;
  }
  static std::size_t OnData(char* data, std::size_t, std::size_t size, Exchange* self) {
    return self->Guarded([&] { return self->_transfer->ReceiveData({data, size}); }) ? size : 0;
  }

  // An exception must not pass through curl, which is C. It stops the transfer, and End reports it.
  template <class Step>
  bool Guarded(Step step) noexcept {
    try {
      return step();
    } catch (...) {
      _failure = std::current_exception();
      return false;
    }
  }

  void CountHeader(std::size_t size) {
    _headerBytes += size;
    // The 1000th line still passes and the next one throws. Status lines and empty lines count
    // too.
    if (_headerBytes > kMaxHeaderBytes || ++_headerLines > kMaxHeaderLines) {
      throw IoException("The answer's headers are too large");
    }
  }

  // Reads a status line, a header or the empty line. 1xx responses come before the final one, trailers after it.
  bool ReadHeader(std::string_view line) {
    if (_hasHead) return true;
    // The empty line ends a block of headers. After a 103 the status is below 200, so reading goes
    // on and the next status line clears what was gathered. After a 200 the head is handed over,
    // and trailers are skipped by the check above.
    if (line.empty()) {
      long status = 0;
      curl_easy_getinfo(_curl.get(), CURLINFO_RESPONSE_CODE, &status);
      _hasHead = status >= 200;
      return !_hasHead || _transfer->ReceiveHead(status, _answerHeaders);
    }
    const std::size_t colon = line.find(':');
    if (line.starts_with("HTTP/")) {
      _answerHeaders = {};
    } else if (colon != std::string_view::npos) {
      _answerHeaders.Add(std::string(line.substr(0, colon)), std::string(Trim(line.substr(colon + 1))));
    }
    return true;
  }

  CURLM* const _multi;
  const std::shared_ptr<WebTransfer> _transfer;
  const TrustedAuthorities& _authorities;
  char _error[CURL_ERROR_SIZE] = {};
  std::unique_ptr<curl_slist, Free> _headers;
  // Declared after _error and _headers, which curl uses without copying, so that the handle is
  // freed before them.
  const std::unique_ptr<CURL, Free> _curl{curl_easy_init()};
  HeaderList _answerHeaders;
  std::size_t _headerBytes = 0;
  int _headerLines = 0;
  std::exception_ptr _failure;  // of a callback
  bool _wasSent = false;
  bool _hasHead = false;
};

void PrepareLibrary() {
  // Runs once per process. The result is kept, so after a failure each later transport throws as
  // well.
  static const CURLcode prepared = curl_global_init(CURL_GLOBAL_DEFAULT);
  if (prepared != CURLE_OK) throw IoException(curl_easy_strerror(prepared));
}

}  // namespace

class CurlTransport::Worker {
 public:
  explicit Worker(TrustedAuthorities authorities) : _authorities(std::move(authorities)) {
    _thread = std::thread([this] { Run(); });
  }
  // The thread must end before anything is freed, and the exchanges must leave the multi handle
  // before its cleanup. Transfers still open are failed by the transport's destructor.
  ~Worker() {
    _isEnding = true;
    Wake();
    _thread.join();
    _exchanges.clear();
    curl_multi_cleanup(_multi);
  }

  void Send(std::shared_ptr<WebTransfer> transfer) {
    {
      const std::lock_guard lock(_lock);
      _sent.push_back(std::move(transfer));
    }
    Wake();
  }

  // Wakes the thread so that it sees new and aborted requests.
  void Wake() { curl_multi_wakeup(_multi); }

 private:
  void Run() {
    while (!_isEnding) {
      StartSent();
      std::erase_if(_exchanges, [](const auto& each) { return !each->IsWanted(); });
      int running = 0;
      curl_multi_perform(_multi, &running);
      EndFinished();
      // Waits for network activity, a timer of curl's or Wake, at most 60 seconds. A Wake that
      // comes before the poll is not lost: the poll then returns at once.
      curl_multi_poll(_multi, nullptr, 0, 60'000, nullptr);
    }
  }

  void StartSent() {
    std::vector<std::shared_ptr<WebTransfer>> sent;
    {
      const std::lock_guard lock(_lock);
      // Takes the whole list at once, so that Send need not wait for the lock while a file is
      // being read.
      sent.swap(_sent);
    }
    for (const auto& transfer : sent) {
      if (!transfer->IsOver()) Start(transfer);
    }
  }

  void Start(const std::shared_ptr<WebTransfer>& transfer) {
    if (IsFileAddress(transfer->Request().Url)) return AnswerWithFile(*transfer);
    try {
      _exchanges.push_back(std::make_unique<Exchange>(_multi, transfer, _authorities));
    } catch (const IoException& failure) {
      transfer->Fail(WebRequestResult::ConnectionError, failure.Message());
    }
  }

  void EndFinished() {
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(_multi, &left)) {
      if (message->msg != CURLMSG_DONE) continue;
      Exchange* exchange = nullptr;
      curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &exchange);
      // The message is curl's and becomes invalid when its handle is removed, so its result is
      // used before the exchange is erased.
      exchange->End(message->data.result);
      std::erase_if(_exchanges, [&](const auto& each) { return each.get() == exchange; });
    }
  }

  const TrustedAuthorities _authorities;
  CURLM* const _multi = curl_multi_init();
  std::vector<std::unique_ptr<Exchange>> _exchanges;

  std::mutex _lock;
  std::vector<std::shared_ptr<WebTransfer>> _sent;
  std::atomic<bool> _isEnding = false;
  std::thread _thread;
};

CurlTransport::CurlTransport(TrustedAuthorities authorities) {
  // Must come first, because the Worker creates its multi handle as it is constructed.
  PrepareLibrary();
  _worker = std::make_unique<Worker>(std::move(authorities));
}

CurlTransport::~CurlTransport() {
  // With the thread gone, nothing else changes the transfers while they are failed and published
  // here.
  _worker.reset();
  for (const auto& transfer : _running) {
    transfer->Fail(WebRequestResult::ConnectionError, "The network was shut down");
    transfer->Publish();
  }
}

void CurlTransport::Send(std::shared_ptr<WebTransfer> transfer) {
  _running.push_back(transfer);
  _worker->Send(std::move(transfer));
}

void CurlTransport::Poll() {
  const auto running = _running;  // a sink may send further requests
  for (const auto& transfer : running) transfer->Publish();
  // A transfer that is done may have been aborted. Without the wake, its Exchange could stay until
  // something else ended the worker's poll.
  if (std::erase_if(_running, [](const auto& each) { return each->Answer().IsDone; }) > 0) _worker->Wake();
}

// Blocks the calling thread. The transfer stays in _running until a later Poll removes it.
void CurlTransport::Finish(WebTransfer& transfer) {
  transfer.WaitUntilOver();
  transfer.Publish();
}

}  // namespace qs
