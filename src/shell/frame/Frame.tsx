import { Component, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { MyColors } from '@/domain/Theme';
import { crashReports } from '@/platform/crashReports';
import { errorRecord } from '@/services/errorRecord';
import { LoadError } from '@/ui/LoadError';

type Props = {
  children: ReactNode;
  /** For the crash report: which screen or modal this is. */
  name: string;
  /** A way out, where the broken view took the only one with it. */
  onLeave?: () => void;
};

/** Keeps what throws while it loads or draws from taking the whole app with it, and lets the player try again. */
export class Frame extends Component<Props, { error?: Error }> {
  override state: { error?: Error } = {};

  static getDerivedStateFromError(error: unknown) {
    return { error: error instanceof Error ? error : new Error(String(error)) };
  }

  override componentDidCatch(error: Error) {
    const record = errorRecord(error);
    crashReports.notify(new Error(record.message), {
      context: this.props.name,
      metadata: { error: record },
    });
  }

  override render() {
    if (!this.state.error) return this.props.children;
    const retry = () => this.setState({ error: undefined });
    return (
      <View style={styles.page}>
        <LoadError onRetry={retry} onLeave={this.props.onLeave} style={styles.error} />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, alignSelf: 'stretch', backgroundColor: MyColors.orange },
  error: { flex: 1 },
});
