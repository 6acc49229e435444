#pragma once
#include "engine/scene/Managers.h"
#include "game/core/items/RewardData.h"

class LanguageText;
class OpenClosePopUp;
class TextInput;

/// What one gets for a code. Each player gets it once.
struct CouponCodeRewards
{
    std::string rewardId;                  // also the code, unless each player has one of her own
    std::string randomRedeemCodeTemplate;  // of that: "SOTO-%random%"
    int randomCodeLength = 0;
    bool randomIncludeUpperCase = true, randomIncludeLowerCase = false, randomIncludeNumber = false;
    std::vector<RewardData> rewards;

    void Describe(Description& description);
};

/// Where the player types the codes that she has found in town.
class RedeemCodeScript : public SceneInstance<RedeemCodeScript>
{
public:
    void Describe(Description& description) override;

    void OpenMenu();
    void OnClickSubmitCode();

    /// This player's own code for it; empty if it has none.
    std::string GetRandomizedRedeemCode(const std::string& rewardId) const;

private:
    const CouponCodeRewards* FindCoupon(const std::string& code) const;
    void ShowRedeemResult(const std::string& reasonID);

    std::vector<CouponCodeRewards> rewards;
    Ref<TextInput> inputCode;
    Ref<OpenClosePopUp> redeemPopup, resultPanel;
    Ref<LanguageText> resultDesc;
};
