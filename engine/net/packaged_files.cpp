#include "engine/net/packaged_files.h"

#include <array>
#include <filesystem>
#include <fstream>

#include "base/exception.h"
#include "base/text.h"
#include "engine/net/web_transfer.h"
#include "engine/platform.h"

namespace qs {
namespace {

constexpr std::string_view kFileScheme = "file://";

bool HasScheme(std::string_view address, std::string_view scheme) {
  // substr stops at the end, so an address shorter than the scheme compares unequal and does not
  // throw.
  return EqualsIgnoreCase(address.substr(0, scheme.size()), scheme);
}

bool Begin(WebTransfer& transfer, std::uintmax_t size) {
  return transfer.ReceiveHead(200, {{"Content-Length", std::to_string(size)}});
}

void AnswerFromDisk(WebTransfer& transfer, const std::string& path) {
  std::error_code failed;
  const std::uintmax_t size = std::filesystem::file_size(path, failed);
  std::ifstream file(path, std::ios::binary);
  if (failed || !file) return transfer.Fail(WebRequestResult::ConnectionError, "Cannot read " + path);

  bool isWanted = Begin(transfer, size);
  std::array<char, 65536> piece;
  // The last, partial read sets failbit, so gcount and not the stream's state tells whether data
  // came: 70,000 bytes arrive as 65,536 and 4,464.
  while (isWanted && file.read(piece.data(), piece.size()).gcount() > 0) {
    isWanted = transfer.ReceiveData({piece.data(), static_cast<std::size_t>(file.gcount())});
  }
  // A normal end of file sets only eofbit and failbit.
  if (file.bad()) return transfer.Fail(WebRequestResult::ConnectionError, "Cannot read " + path);
  transfer.Complete();
}

void AnswerFromPackage(WebTransfer& transfer, const std::string& address) {
  const auto bytes = Platform::Share<IPackagedFiles>()->Read(address);
  if (!bytes) return transfer.Fail(WebRequestResult::ConnectionError, "Cannot read " + address);
  if (Begin(transfer, bytes->size())) transfer.ReceiveData(*bytes);
  transfer.Complete();
}

}  // namespace

bool IsFileAddress(const std::string& address) {
  return address.find("://") != std::string::npos && !HasScheme(address, "http://") && !HasScheme(address, "https://");
}

void AnswerWithFile(WebTransfer& transfer) {
  const std::string& address = transfer.Request().Url;
  try {
    if (HasScheme(address, kFileScheme)) {
      AnswerFromDisk(transfer, address.substr(kFileScheme.size()));
    } else {
      AnswerFromPackage(transfer, address);
    }
  } catch (...) {
    transfer.Fail(WebRequestResult::ConnectionError, MessageOf(std::current_exception()));
  }
}

}  // namespace qs
