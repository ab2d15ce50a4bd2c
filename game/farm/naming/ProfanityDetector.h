#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace game {

/// Finds listed words in a text: in any case, with letters repeated, with look-alikes such as "b@d", and with dots,
/// commas and colons between the letters.
class ProfanityDetector {
public:
    struct Finding {
        int BadWordCount = 0;
        /// A word stood within a longer one, where it is mostly harmless.
        bool IsEmbedded = false;

        bool IsOffensive() const { return BadWordCount > 1 || (BadWordCount == 1 && !IsEmbedded); }
    };

    /// The list has one word a line.
    explicit ProfanityDetector(std::string_view wordList = {});

    /// Takes words out of the text, the last first, until it has found none or `breakCount`.
    Finding CheckProfanity(std::string_view data, int breakCount = 2) const;

private:
    std::vector<std::u32string> _words;
};

/// The name without blanks and invisible characters at its ends.
std::string TrimName(std::string_view name);

}  // namespace game
