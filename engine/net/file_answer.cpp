/*
 * Answers requests whose address has a scheme other than http or https by reading a file and
 * feeding it to the WebTransfer as a server's answer: status 200 with the length, then the data.
 */
#include "engine/net/file_answer.h"

#include <array>
#include <istream>

#include "base/text.h"
#include "engine/files/files.h"
#include "engine/net/web_transfer.h"
#include "engine/platform.h"

namespace qs {
namespace {

bool HasScheme(std::string_view address, std::string_view scheme) {
  return EqualsIgnoreCase(address.substr(0, scheme.size()), scheme);
}

std::streamoff LengthOf(std::istream& file) {
  const std::streamoff length = file.seekg(0, std::ios::end).tellg();
  file.seekg(0);
  return length;
}

void Send(std::istream& file, WebTransfer& transfer) {
  bool isWanted = transfer.ReceiveHead(200, {{"Content-Length", std::to_string(LengthOf(file))}});
  std::array<char, 65536> piece;
  // The last read falls short and fails, yet gcount still counts its bytes: a file of 70,000 bytes
  // arrives as 65,536 and 4,464.
  while (isWanted && file.read(piece.data(), piece.size()).gcount() > 0) {
    isWanted = transfer.ReceiveData({piece.data(), static_cast<std::size_t>(file.gcount())});
  }
}

}  // namespace

bool IsFileAddress(const std::string& address) {
  return address.find("://") != std::string::npos && !HasScheme(address, "http://") && !HasScheme(address, "https://");
}

void AnswerWithFile(WebTransfer& transfer) {
  const std::string& address = transfer.Request().Url;
  try {
    const auto file = Platform::Share<IFiles>()->OpenToRead(address);
    Send(*file, transfer);
    // Checks bad rather than fail, since reaching the end of the file sets the fail bit too.
    if (file->bad()) throw IoException("Cannot read " + address);
    transfer.Complete();
  } catch (...) {
    transfer.Fail(WebRequestResult::ConnectionError, MessageOf(std::current_exception()));
  }
}

}  // namespace qs
