#include "engine/testing/device/rsa_key.h"

#include <openssl/pem.h>
#include <openssl/rsa.h>

#include <memory>

#include "engine/device/ciphers.h"

namespace qs {
namespace {

std::string GenerateRsaKey() {
  const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(EVP_RSA_gen(2048), EVP_PKEY_free);
  const std::unique_ptr<BIO, decltype(&BIO_free)> text(BIO_new(BIO_s_mem()), BIO_free);
  if (!key || PEM_write_bio_PrivateKey(text.get(), key.get(), nullptr, nullptr, 0, nullptr, nullptr) != 1) {
    throw CipherException("No RSA key can be generated.");
  }
  char* data = nullptr;
  const long size = BIO_get_mem_data(text.get(), &data);
  return {data, static_cast<std::size_t>(size)};
}

}  // namespace

const std::string& TestRsaKey() {
  static const std::string key = GenerateRsaKey();
  return key;
}

}  // namespace qs
