/*
 * Starts the panel's coin display for its Page and disposes of it.
 */
namespace KivoroFramework;

public partial class RoomEditPanel
{
    partial void StartCoinTip() => viewRef.CoinTipItem.Init(Page);

    partial void EndCoinTip() => viewRef.CoinTipItem.Dispose();
}
