/*
 * Wraps OpenSSL for AES in CBC and GCM mode, random bytes and RSA signatures. Both AES modes go
 * through Cipher, which is set up by its constructor and used for a single Run; GCM also needs the
 * tag, expected before Run when decrypting and fetched after it when encrypting. The RSA functions
 * parse the PEM key on each call. Library failures pass through Check, which turns them into
 * CipherException, while the owning pointers release the library's objects.
 */
#include "engine/device/ciphers.h"

#include <openssl/err.h>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/rand.h>

#include <memory>

namespace qs {
namespace {

constexpr std::size_t kKeySize = 32;
constexpr std::size_t kBlockSize = 16;
constexpr std::size_t kNonceSize = 12;
constexpr std::size_t kTagSize = 16;

// Makes the library's free function part of the deleter's type, so a pointer needs no stored
// deleter and its object is freed even when Check throws.
template <class T, void (*kFree)(T*)>
struct Free {
  void operator()(T* object) const { kFree(object); }
};
using Context = std::unique_ptr<EVP_CIPHER_CTX, Free<EVP_CIPHER_CTX, EVP_CIPHER_CTX_free>>;
using Key = std::unique_ptr<EVP_PKEY, Free<EVP_PKEY, EVP_PKEY_free>>;
using DigestContext = std::unique_ptr<EVP_MD_CTX, Free<EVP_MD_CTX, EVP_MD_CTX_free>>;
using Memory = std::unique_ptr<BIO, Free<BIO, BIO_free_all>>;

const unsigned char* Bytes(std::string_view bytes) { return reinterpret_cast<const unsigned char*>(bytes.data()); }
unsigned char* Bytes(std::string& bytes) { return reinterpret_cast<unsigned char*>(bytes.data()); }

// OpenSSL reports failure as 0 or as a negative number depending on the call, so only 1 passes.
void Check(int result, const char* failure) {
  if (result == 1) return;
  ERR_clear_error();  // otherwise the next caller would find this error in the library's queue
  throw CipherException(failure);
}

// The order matters: the values 0 and 1 are handed to EVP_CipherInit_ex, where 0 decrypts and 1
// encrypts.
enum Direction { Decrypt, Encrypt };

class Cipher {
 public:
  Cipher(const EVP_CIPHER* kind, std::string_view key, std::string_view vector, Direction direction)
      : _context(EVP_CIPHER_CTX_new()) {
    // The library is given no key length and would read 32 bytes from a shorter key too.
    if (key.size() != kKeySize) throw CipherException("The key must have 32 bytes.");
    Check(EVP_CipherInit_ex(_context.get(), kind, nullptr, Bytes(key), Bytes(vector), direction), "The cipher failed.");
  }

  std::string Run(std::string_view input) {
    // Padding can add up to a whole block: 16 bytes of plain text become 32 in CBC mode.
    std::string output(input.size() + kBlockSize, '\0');
    int length = 0, rest = 0;
    Check(EVP_CipherUpdate(_context.get(), Bytes(output), &length, Bytes(input), static_cast<int>(input.size())),
          "The cipher failed.");
    // When decrypting, this step checks the padding in CBC mode and the tag in GCM mode. If it
    // fails, the exception discards the output already written.
    Check(EVP_CipherFinal_ex(_context.get(), Bytes(output) + length, &rest), "The bytes were not made with this key.");
    output.resize(length + rest);
    return output;
  }

  // The tag exists only once Run has finished encrypting.
  std::string Tag() {
    std::string tag(kTagSize, '\0');
    Check(EVP_CIPHER_CTX_ctrl(_context.get(), EVP_CTRL_GCM_GET_TAG, kTagSize, tag.data()), "The cipher failed.");
    return tag;
  }
  // Must come before Run, whose last step compares the tag. It takes a copy because the library
  // wants a pointer to mutable bytes.
  void Expect(std::string tag) {
    Check(EVP_CIPHER_CTX_ctrl(_context.get(), EVP_CTRL_GCM_SET_TAG, kTagSize, tag.data()), "The cipher failed.");
  }

 private:
  Context _context;
};

std::string RunAes(std::string_view input, std::string_view key, std::string_view vector, Direction direction) {
  // As with the key, the library gets no length, so a shorter vector would be read past its end.
  if (vector.size() != kBlockSize) throw CipherException("The initialisation vector must have 16 bytes.");
  return Cipher(EVP_aes_256_cbc(), key, vector, direction).Run(input);
}

Key ReadPrivateKey(const std::string& pem) {
  // The BIO reads straight from pem without copying it, so pem must outlive it.
  const Memory text(BIO_new_mem_buf(pem.data(), static_cast<int>(pem.size())));
  // Without a callback, the library would ask for an encrypted key's password on the terminal.
  const auto noPassword = [](char*, int, int, void*) { return -1; };
  Key key(PEM_read_bio_PrivateKey(text.get(), nullptr, noPassword, nullptr));
  Check(key && EVP_PKEY_is_a(key.get(), "RSA"), "The text holds no RSA private key.");
  return key;
}

}  // namespace

std::string SecureRandomBytes(std::size_t count) {
  std::string bytes(count, '\0');
  Check(RAND_bytes(Bytes(bytes), static_cast<int>(count)), "The system gives no random bytes.");
  return bytes;
}

std::string EncryptAes(std::string_view plain, std::string_view key, std::string_view vector) {
  return RunAes(plain, key, vector, Encrypt);
}

std::string DecryptAes(std::string_view cipher, std::string_view key, std::string_view vector) {
  return RunAes(cipher, key, vector, Decrypt);
}

std::string Seal(std::string_view plain, std::string_view key) {
  // GCM must not see the same nonce twice under one key, so each call draws a new one.
  const std::string nonce = SecureRandomBytes(kNonceSize);
  Cipher cipher(EVP_aes_256_gcm(), key, nonce, Encrypt);
  const std::string content = cipher.Run(plain);
  // The layout is nonce, content, tag: 5 bytes of plain text give 12 + 5 + 16 = 33.
  return nonce + content + cipher.Tag();
}

std::string Unseal(std::string_view sealed, std::string_view key) {
  // Empty plain text seals to exactly 28 bytes. Anything shorter would make the size subtractions
  // below wrap around.
  if (sealed.size() < kNonceSize + kTagSize) throw CipherException("The sealed bytes end early.");
  Cipher cipher(EVP_aes_256_gcm(), key, sealed.substr(0, kNonceSize), Decrypt);
  cipher.Expect(std::string(sealed.substr(sealed.size() - kTagSize)));
  return cipher.Run(sealed.substr(kNonceSize, sealed.size() - kNonceSize - kTagSize));
}

std::string SignRsaSha256(std::string_view message, const std::string& privateKey) {
  const Key key = ReadPrivateKey(privateKey);
  const DigestContext context(EVP_MD_CTX_new());
  Check(EVP_DigestSignInit(context.get(), nullptr, EVP_sha256(), nullptr, key.get()), "The key cannot sign.");
  // This is the largest size a signature can have, 256 bytes for a 2048-bit key; length then
  // returns the size in fact written.
  std::string signature(EVP_PKEY_get_size(key.get()), '\0');
  std::size_t length = signature.size();
  Check(EVP_DigestSign(context.get(), Bytes(signature), &length, Bytes(message), message.size()),
        "The key cannot sign.");
  signature.resize(length);
  return signature;
}

// A private key also holds the public part needed here. An unusable key throws, while a signature
// that does not match gives false.
bool VerifyRsaSha256(std::string_view message, std::string_view signature, const std::string& privateKey) {
  const Key key = ReadPrivateKey(privateKey);
  const DigestContext context(EVP_MD_CTX_new());
  Check(EVP_DigestVerifyInit(context.get(), nullptr, EVP_sha256(), nullptr, key.get()), "The key cannot verify.");
  const int result =
      EVP_DigestVerify(context.get(), Bytes(signature), signature.size(), Bytes(message), message.size());
  // The result bypasses Check, so errors left by a mismatch are cleared here.
  ERR_clear_error();
  return result == 1;
}

}  // namespace qs
